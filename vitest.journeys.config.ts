import { defineConfig } from 'vitest/config'
import { aliases, extensions, reactNative } from './aliases.ts'

/** Journeys drive the built page in Chromium, against a device host and a test chain of their own. */
export default defineConfig({
  resolve: { alias: [...aliases, reactNative], extensions },
  define: { __DEV__: 'false' },
  test: {
    include: ['tests/journeys/**/*.journey.ts'],
    environment: 'node',
    testTimeout: 120_000,
    hookTimeout: 120_000,
    maxWorkers: 4,
    // On a busy machine a press may come too late. What is broken fails twice.
    retry: 1,
    // What a failed try still waited for says nothing about the next one.
    onUnhandledError: ({ message = '' }) => (/\.waitFor\w+: /.test(message) ? false : undefined),
    expect: { poll: { timeout: 10_000 } },
  },
})
