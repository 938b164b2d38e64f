import type { ETranslations } from '@shared/locale/ETranslations'
import type { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import type { HardwareErrorPayload } from './HardwareErrorPayload'

/** An error as plain data: how it travels in events, states, log lines and answers. */
export type PlainError = {
  name: string
  message: string
  stack?: string
  className?: EKelvraErrorClassNames
  /** The text that the user sees, with `info` in its placeholders. */
  key?: ETranslations
  info?: Record<string, string | number>
  autoToast?: boolean
  code?: number | string
  /** The server's whole answer. */
  data?: unknown
  payload?: HardwareErrorPayload
  requestId?: string
  /** The flow should connect to the device again. */
  reconnect?: boolean
  $isHardwareError?: boolean
}
