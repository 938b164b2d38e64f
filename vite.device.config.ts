import { defineConfig } from 'vite'
import { aliases, extensions, reactNative } from './aliases.ts'

/** The window of the simulated devices, which the device host serves beside the wallet. */
export default defineConfig({
  root: 'simulated-device/window',
  publicDir: false,
  resolve: { alias: [...aliases, reactNative], extensions },
  define: { __DEV__: false, global: 'globalThis' },
  build: {
    outDir: '../../dist/page',
    // The wallet's page is there already.
    emptyOutDir: false,
    target: 'es2022',
    chunkSizeWarningLimit: 2000,
    rolldownOptions: { input: 'simulated-device/window/simulated-device.html' },
  },
})
