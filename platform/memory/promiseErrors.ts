import type { PromiseErrors, PromiseErrorTracker } from '../ports/promiseErrors'

/** The test tells which promise has failed. */
export function createMemoryPromiseErrors(): PromiseErrors & { report: PromiseErrorTracker } {
  let current: PromiseErrorTracker | undefined
  return {
    track: (tracker) => {
      current = tracker
    },
    report: (error) => current?.(error),
  }
}
