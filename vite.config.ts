import { defineConfig, type Plugin } from 'vite'
import { aliases, extensions, reactNative } from './aliases.ts'

/** What the first screen needs besides the start's code is asked for together with it. */
const preloadFirstScreen: Plugin = {
  name: 'preload-first-screen',
  transformIndexHtml: {
    order: 'post',
    handler: (_html, { bundle = {} }) =>
      Object.keys(bundle).flatMap((file) => {
        const href = `/${file}`
        if (/\/home-.*\.js$/.test(file)) {
          return { tag: 'link', attrs: { rel: 'modulepreload', crossorigin: true, href } }
        }
        return /\/geist-latin-wght-.*\.woff2$/.test(file)
          ? {
              tag: 'link',
              attrs: { rel: 'preload', as: 'font', type: 'font/woff2', crossorigin: true, href },
            }
          : []
      }),
  },
}

/** The page: everything that runs in the phone's browser. */
export default defineConfig({
  root: 'app',
  publicDir: 'public',
  resolve: { alias: [...aliases, reactNative], extensions },
  optimizeDeps: { rolldownOptions: { resolve: { extensions } } },
  define: { __DEV__: JSON.stringify(process.env.NODE_ENV === 'development') },
  plugins: [preloadFirstScreen],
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
