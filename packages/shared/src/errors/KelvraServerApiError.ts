import { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import { KelvraError } from './KelvraError'

/** The app's own server refused: `code` is its code or the HTTP status, `data` its whole answer. */
export class KelvraServerApiError extends KelvraError {
  override className = EKelvraErrorClassNames.KelvraServerApiError
}
