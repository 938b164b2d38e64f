import { join } from 'node:path'
import { spawnSync } from 'node:child_process'
import { fileURLToPath } from 'node:url'
import { defineConfig, type HtmlTagDescriptor, type Plugin } from 'vite'
import { aliases, extensions, reactNative } from './aliases.ts'
import { keepKeyCodeOut } from './scripts/lib/keepKeyCodeOut.ts'
import { writeLicences } from './scripts/lib/writeLicences.ts'

const project = fileURLToPath(new URL('.', import.meta.url))
const within =
  (...paths: string[]) =>
  (module: string) =>
    paths.some((path) => module.startsWith(project + path))

/** Empty outside of a repository, and where there is no git. */
const readCommit = () =>
  spawnSync('git', ['rev-parse', 'HEAD'], { cwd: project, encoding: 'utf8' }).stdout?.trim() ?? ''

/** By these a log tells which build wrote it. A deployment may set its own. */
const build = {
  number: process.env.VITE_BUILD_NUMBER || new Date().toISOString().replaceAll(/\D/g, '').slice(0, 12),
  commit: process.env.VITE_COMMIT_HASH || readCommit(),
}

const isPlatform = within('app/start/isLetIn', 'app/start/removeStrangeWorkers', 'platform/')

/** The start's code, in files that the browser reads side by side. Each uses only those before it. */
const startFiles = [
  // Asks the host and opens what is stored while the others come.
  { name: 'platform', test: (module: string) => isPlatform(module) || module.includes('/node_modules/idb/') },
  { name: 'react', test: /app\/start\/loadReact|node_modules\/(react|react-dom|scheduler)\// },
  // Small: it makes an error at its start, for which developer tools read the whole file again.
  { name: 'styles', test: /node_modules\/react-native-web\/dist\/exports\/StyleSheet\// },
  { name: 'react-native', test: /node_modules\/react-native-web\// },
  { name: 'libraries', test: /node_modules\// },
  {
    name: 'foundation',
    test: within('app/start/prepareRuntime', 'packages/shared/', 'packages/bridge/'),
  },
  { name: 'background', test: within('secret/', 'background/', 'chains/', 'hardware-sdk/') },
  { name: 'start' },
]

const firstPages = {
  name: 'home',
  test: /views\/(Home\/pages\/HomePageContainer|AddWallet\/pages\/GetStarted)/,
}

/** What the first screen needs besides the start's code is asked for together with it. */
const preloadFirstScreen: Plugin = {
  name: 'preload-first-screen',
  transformIndexHtml: {
    order: 'post',
    handler: (_html, { bundle = {} }) =>
      Object.keys(bundle).flatMap((file): HtmlTagDescriptor | [] => {
        const attrs = { crossorigin: true, href: `/${file}` }
        // Each page also has a tiny file of its own, by which it is imported.
        if (/\/(home|GetStarted|HomePageContainer)-.*\.js$/.test(file)) {
          return { tag: 'link', attrs: { rel: 'modulepreload', ...attrs }, injectTo: 'head' }
        }
        // In the head it would hold the launch screen back.
        return /\/geist-latin-wght-.*\.woff2$/.test(file)
          ? { tag: 'link', attrs: { rel: 'preload', as: 'font', ...attrs }, injectTo: 'body' }
          : []
      }),
  },
}

const licences = writeLicences({ copiesIn: join(project, 'packages') })

/**
 * Vite would translate each file by itself. Left to the bundler, the members of enums become plain texts in every file,
 * and the page doesn't load the enums: the names of the texts alone are a hundred kilobytes.
 */
const inlineEnums: Plugin = { name: 'inline-enums', apply: 'build', config: () => ({ oxc: false }) }

/** The client's own reader of messages would let any stranger freeze the page. */
const safeJson = {
  find: /^@walletconnect\/safe-json$/,
  replacement: join(project, 'background/services/walletConnect/client/safeJson.ts'),
}

/** The page: everything that runs in the phone's browser. */
export default defineConfig({
  root: 'app',
  publicDir: 'public',
  resolve: { alias: [...aliases, reactNative, safeJson], extensions },
  optimizeDeps: { rolldownOptions: { resolve: { extensions } } },
  define: {
    __DEV__: JSON.stringify(process.env.NODE_ENV === 'development'),
    // Left in the environment, they would count as settings of a build that its reader makes.
    'import.meta.env.VITE_BUILD_NUMBER': JSON.stringify(build.number),
    'import.meta.env.VITE_COMMIT_HASH': JSON.stringify(build.commit),
    // The UI library looks there for what ends an animation early.
    global: 'globalThis',
  },
  plugins: [
    inlineEnums,
    keepKeyCodeOut({
      files: [...startFiles, firstPages].map(({ name }) => name),
      entries: /app\/main\.tsx$|pages\/(HomePageContainer|GetStarted)\.tsx$/,
    }),
    preloadFirstScreen,
    licences.plugin,
  ],
  worker: { plugins: licences.ofWorkers },
  build: {
    outDir: '../dist/page',
    emptyOutDir: true,
    target: 'es2022',
    chunkSizeWarningLimit: 2000,
    // Drawings within the code would look like strangers'.
    assetsInlineLimit: (file) => (file.endsWith('.svg') ? false : undefined),
    rolldownOptions: {
      // Of the UI kit, the start loads only what it uses.
      treeshake: {
        moduleSideEffects: [{ test: /\/packages\/components\/.*\.tsx?$/, sideEffects: false }],
      },
      // Without groups, every module that another lazy page uses too would become a file of its own.
      output: {
        codeSplitting: {
          groups: [...startFiles.map((file) => ({ ...file, tags: ['$initial' as const] })), firstPages],
        },
      },
    },
  },
})
