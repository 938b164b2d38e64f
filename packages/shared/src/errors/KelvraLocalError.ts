import { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import { KelvraError } from './KelvraError'

/** A fault of code or state, told in plain English. It is never shown by itself. */
export class KelvraLocalError extends KelvraError {
  override className = EKelvraErrorClassNames.KelvraLocalError

  constructor(message: string) {
    super(message)
  }
}
