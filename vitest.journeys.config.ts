import { defineConfig } from 'vitest/config'
import { aliases, extensions, reactNative } from './aliases.ts'
import { nodeFlags } from './tests/support/nodeFlags.ts'

/** Journeys drive the built page in Chromium, against a device host and a test chain of their own. */
export default defineConfig({
  resolve: { alias: [...aliases, reactNative], extensions },
  define: { __DEV__: 'false' },
  test: {
    include: ['tests/journeys/**/*.journey.ts'],
    environment: 'node',
    execArgv: nodeFlags,
    // Each worker reads the code once, and its browser stays open for its next file.
    isolate: false,
    globalSetup: 'tests/journeys/support/keepPreparedWallets.ts',
    testTimeout: 240_000,
    hookTimeout: 120_000,
    // Half the time a journey waits.
    maxWorkers: '75%',
    // What a failed try still waited for, or answered, says nothing about the next one.
    onUnhandledError: ({ message = '' }) => (/\.waitFor\w+: |route\.\w+: /.test(message) ? false : undefined),
    expect: { poll: { timeout: 10_000 } },
  },
})
