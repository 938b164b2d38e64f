import { defineConfig } from 'vite'
import { aliases, extensions, reactNative } from './aliases.ts'

/** The page: everything that runs in the phone's browser. */
export default defineConfig({
  root: 'app',
  publicDir: 'public',
  resolve: { alias: [...aliases, reactNative], extensions },
  optimizeDeps: { rolldownOptions: { resolve: { extensions } } },
  define: { __DEV__: JSON.stringify(process.env.NODE_ENV === 'development') },
  build: {
    outDir: '../dist/page',
    emptyOutDir: true,
    target: 'es2022',
    chunkSizeWarningLimit: 2000,
  },
})
