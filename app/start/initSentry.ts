import { captureException } from '@shared/errorReporting/errorReporter'

/** Reports what no code catches. */
export function initSentry(): void {
  window.addEventListener('error', ({ error }) => captureException(error))
  window.addEventListener('unhandledrejection', ({ reason }) => captureException(reason))
}
