import type { ETranslations } from '@shared/locale/ETranslations'
import { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import type { ErrorInfo, ErrorInput } from './ErrorProps'
import type { HardwareErrorPayload } from './HardwareErrorPayload'
import { normalizeErrorProps } from './normalizeErrorProps'

/** Every failure that the app reports. Told apart by class, or by `className` once it is plain data. */
export class KelvraError extends Error {
  className: EKelvraErrorClassNames = EKelvraErrorClassNames.KelvraError
  /** The text that the user sees, with `info` in its placeholders. */
  key?: ETranslations
  info?: ErrorInfo
  autoToast: boolean
  code?: number | string
  data?: unknown
  payload?: HardwareErrorPayload
  requestId?: string
  /** The flow should connect to the device again. */
  reconnect?: boolean
  disableFallbackMessage?: boolean
  showsMessage?: boolean
  appendedMessage?: string

  constructor(input?: ErrorInput) {
    const props = normalizeErrorProps(input)
    super(props.message)
    this.key = props.key
    this.info = props.info
    this.autoToast = props.autoToast ?? false
    this.code = props.code
    this.data = props.data
    this.payload = props.payload
    this.requestId = props.requestId
    this.disableFallbackMessage = props.disableFallbackMessage
    this.showsMessage = props.showsMessage
    this.appendedMessage = props.appendedMessage
  }
}
