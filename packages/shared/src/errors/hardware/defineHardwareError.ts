/*
 * Turns a row of data into a class whose constructor fills the caller's gaps and then imposes what
 * the row insists on. Defaults go through normalizeErrorProps before super; code, className,
 * reconnect and a 'never' toast are assigned after it, so they beat the caller's values.
 */
import type { ETranslations } from '@shared/locale/ETranslations'
import type { ECustomKelvraHardwareError } from '../ECustomKelvraHardwareError'
import type { EKelvraErrorClassNames } from '../EKelvraErrorClassNames'
import type { ErrorInfo, ErrorProps } from '../ErrorProps'
import type { HardwareErrorCode } from '../HardwareErrorCode'
import type { HardwareErrorPayload } from '../HardwareErrorPayload'
import { KelvraHardwareError } from '../KelvraHardwareError'
import { normalizeErrorProps } from '../normalizeErrorProps'

type CallParams = HardwareErrorPayload['params']

type HardwareErrorRow = {
  /** Takes the place of the caller's. */
  code?: HardwareErrorCode | ECustomKelvraHardwareError
  message?: string
  /**
   * A function gets undefined when the error has no payload.
   */
  key?: ETranslations | ((params: CallParams) => ETranslations)
  /**
   * True is a default that a caller's false overrides; 'never' can't be overridden by props.
   */
  autoToast?: boolean | 'never'
  className?: EKelvraErrorClassNames
  reconnect?: true
  /** All that such an error keeps of what it is made from. */
  toInfo?: (params: CallParams) => ErrorInfo
}

/** The base of one kind of device failure: its code and defaults. */
export function defineHardwareError(row: HardwareErrorRow): new (props?: ErrorProps) => KelvraHardwareError {
  return class extends KelvraHardwareError {
    constructor(props?: ErrorProps) {
      const params = props?.payload?.params
      super(
        normalizeErrorProps(row.toInfo ? { info: row.toInfo(params) } : props, {
          defaultMessage: row.message,
          defaultKey: typeof row.key === 'function' ? row.key(params) : row.key,
          defaultAutoToast: row.autoToast === true,
        }),
      )
      // Compared with undefined, so a code of 0 would count too. Rows without a code keep the
      // caller's.
      if (row.code !== undefined) this.code = row.code
      if (row.className) this.className = row.className
      if (row.reconnect) this.reconnect = true
      if (row.autoToast === 'never') this.autoToast = false
    }
  }
}
