import { platform } from '@platform/index'
import { createErrorReporter } from './createErrorReporter'

const url: unknown = import.meta.env.VITE_ERROR_REPORTING_URL

/** Only a build that names its collector reports anything. */
export const errorReporter =
  typeof url === 'string' && url ? createErrorReporter({ url, ...platform }) : undefined

export function captureException(error: unknown): void {
  errorReporter?.captureException(error)
}
