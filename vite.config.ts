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
    rolldownOptions: {
      // Of the UI kit, the start loads only what it uses.
      treeshake: {
        moduleSideEffects: [{ test: /\/packages\/components\/.*\.tsx?$/, sideEffects: false }],
      },
      // Each in one file: every module that another lazy page uses too would else become one of its own.
      output: {
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'], priority: 2 },
            {
              name: 'home',
              test: /views\/(Home\/pages\/HomePageContainer|Onboardingv2\/pages\/GetStarted)/,
              priority: 1,
            },
          ],
        },
      },
    },
  },
})
