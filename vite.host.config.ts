import { defineConfig } from 'vite'
import { aliases } from './aliases.ts'

/** The device host: one Node file, since Node 20 runs no TypeScript. */
export default defineConfig({
  resolve: { alias: aliases },
  build: {
    ssr: 'device-host/main.ts',
    outDir: 'dist/host',
    emptyOutDir: true,
    target: 'node20',
  },
})
