import { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import type { ErrorProps } from '../ErrorProps'
import { KelvraHardwareError } from '../KelvraHardwareError'
import { normalizeErrorProps } from '../normalizeErrorProps'

/** A device failure that has no class of its own. All that the device told is kept for the user to quote. */
export class UnknownHardwareError extends KelvraHardwareError {
  override className = EKelvraErrorClassNames.UnknownHardwareError

  constructor(props?: ErrorProps) {
    const { error, message, code } = props?.payload ?? {}
    const told = new Set([error, message, props?.message, code].filter(Boolean))
    super(
      normalizeErrorProps(props, {
        defaultMessage: [...told].join(' : ') || 'Unknown Hardware Error',
        defaultKey: ETranslations.feedback_request_failed,
        alwaysAppendDefaultMessage: true,
      }),
    )
  }
}
