import { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import { KelvraError } from './KelvraError'

/** Head of all failures around hardware devices. */
export class KelvraHardwareError extends KelvraError {
  override className = EKelvraErrorClassNames.KelvraHardwareError
  override name = 'KelvraHardwareError'
  readonly $isHardwareError = true
}
