import { defineConfig } from 'vite'
import { aliases } from './aliases.ts'

/** The browser extension that lets the wallet show sites in frames. It brings the script that runs in each site. */
export default defineConfig({
  resolve: { alias: aliases },
  publicDir: 'webview-extension/public',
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
