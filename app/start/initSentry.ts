import { captureException } from '@shared/errorReporting/errorReporter'

/** Reports what no code catches. */
export function initSentry(): void {
  window.addEventListener('error', ({ error }) => {
    // The browser's own notices, such as those about resized boxes, come without one.
    if (error) captureException(error)
  })
  window.addEventListener('unhandledrejection', ({ reason }) => captureException(reason))
}
