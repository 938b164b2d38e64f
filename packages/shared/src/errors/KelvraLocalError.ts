import { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import type { ErrorProps } from './ErrorProps'
import { KelvraError } from './KelvraError'

/** A fault of code or state, told in plain English. It is never shown by itself. Where users may meet it, it has a `key`. */
export class KelvraLocalError extends KelvraError {
  override className = EKelvraErrorClassNames.KelvraLocalError

  constructor(input: string | ErrorProps) {
    super(input)
  }
}
