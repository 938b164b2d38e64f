/*
 * Passes the reasons of unhandled promise rejections to the tracker set last; until one is set,
 * they are ignored here.
 */
import type { PromiseErrors, PromiseErrorTracker } from '../ports/promiseErrors'

export function createPromiseErrors(): PromiseErrors {
  let current: PromiseErrorTracker | undefined
  window.addEventListener('unhandledrejection', (event) => current?.(event.reason))
  return {
    track: (tracker) => {
      current = tracker
    },
  }
}
