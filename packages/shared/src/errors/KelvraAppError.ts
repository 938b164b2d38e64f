import { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import { KelvraError } from './KelvraError'

/** Head of the failures that the app itself can name. */
export class KelvraAppError extends KelvraError {
  override className = EKelvraErrorClassNames.KelvraAppError
  override name: string = EKelvraErrorClassNames.KelvraAppError
}
