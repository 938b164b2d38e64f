import { defineConfig } from 'vitest/config'
import { aliases, extensions, reactNative } from './aliases.ts'
import { nodeFlags } from './tests/support/nodeFlags.ts'

const alias = [...aliases, reactNative]
const exclude = ['node_modules/**', 'dist/**']

/**
 * Two kinds of unit tests: `*.test.ts` runs in Node without isolation, so hand dependencies in;
 * `*.test.tsx` mounts components in happy-dom. Journeys through the built app have their own runner.
 */
export default defineConfig({
  resolve: { alias, extensions },
  define: { __DEV__: 'false' },
  test: {
    // The client of WalletConnect leaves two kinds of errors to nobody: when both ends of a session end it at once, and
    // five minutes after a question that a test's site or wallet left open.
    onUnhandledError: ({ message = '' }) =>
      /^(Request|Proposal) expired|Record was recently deleted/.test(message) ? false : undefined,
    expect: { poll: { timeout: 15_000 } },
    execArgv: [...nodeFlags, `--import=${new URL('tests/support/stayInside.mjs', import.meta.url)}`],
    projects: [
      {
        extends: true,
        test: {
          name: 'logic',
          include: ['**/*.test.ts'],
          exclude: [...exclude, 'tests/journeys/**'],
          environment: 'node',
          setupFiles: ['tests/support/waitPatiently.ts', 'tests/support/startAnew.ts'],
          isolate: false,
          testTimeout: 30_000,
          hookTimeout: 60_000,
        },
      },
      {
        extends: true,
        resolve: { alias, extensions, mainFields: ['browser', 'module', 'main'] },
        test: {
          name: 'components',
          include: ['**/*.test.tsx'],
          exclude,
          environment: 'happy-dom',
          setupFiles: ['tests/support/waitPatiently.ts', 'tests/support/setUpComponents.ts'],
          testTimeout: 60_000,
          hookTimeout: 60_000,
          server: { deps: { inline: [/react-native/, /@react-navigation/] } },
        },
      },
    ],
  },
})
