import { defineConfig } from 'vite'
import { testSitePath } from './platform/ports/hostProtocol.ts'

/** The site for trying the wallet out, which the device host serves at an address of its own. */
export default defineConfig({
  root: 'test-site',
  base: testSitePath,
  build: {
    outDir: '../dist/page/test-site',
    emptyOutDir: true,
    chunkSizeWarningLimit: 1000,
    target: 'es2022',
  },
})
