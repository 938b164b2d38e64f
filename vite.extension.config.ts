import { defineConfig } from 'vite'
import { aliases } from './aliases.ts'
import { writeLicences } from './scripts/lib/writeLicences.ts'

const licences = writeLicences()

/** The browser extension that lets the wallet show sites in frames. It brings the script that runs in each site. */
export default defineConfig({
  resolve: { alias: aliases },
  publicDir: 'webview-extension/public',
  plugins: [licences.plugin],
  worker: { plugins: licences.ofWorkers },
  build: {
    outDir: 'dist/webview-extension',
    emptyOutDir: true,
    target: 'es2022',
    copyPublicDir: true,
    lib: {
      entry: 'webview-extension/worker.ts',
      formats: ['es'],
      fileName: () => 'worker.js',
    },
  },
})
