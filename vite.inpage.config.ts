import { defineConfig } from 'vite'
import { aliases } from './aliases.ts'

/** The script that runs in each site before the site's own: one small file. */
export default defineConfig({
  resolve: { alias: aliases },
  publicDir: false,
  build: {
    outDir: 'dist/inpage',
    emptyOutDir: true,
    target: 'es2022',
    lib: { entry: 'packages/inpage/main.ts', formats: ['iife'], name: 'kelvra', fileName: () => 'inpage.js' },
  },
})
