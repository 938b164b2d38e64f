import type { ETranslations } from '@shared/locale/ETranslations'
import type { HardwareErrorPayload } from './HardwareErrorPayload'

/** Values for the placeholders of a text. */
export type ErrorInfo = Record<string, string | number>

export type ErrorProps = {
  /** For developers, and for the user where there is no `key`. */
  message?: string
  /** The text that the user sees, with `info` in its placeholders. */
  key?: ETranslations
  info?: ErrorInfo
  /** Shown to the user wherever errors are shown by themselves. */
  autoToast?: boolean
  code?: number | string
  data?: unknown
  payload?: HardwareErrorPayload
  requestId?: string
  /** The message is a server's own: it is shown as it is, and nothing in its place. */
  disableFallbackMessage?: boolean
  /** The message was given together with a class's default `key`: the user sees the message. */
  showsMessage?: boolean
  /** Follows the text of `key`. */
  appendedMessage?: string
}

/**
 * What an error is made from: a message, a record, or a caught error whose fields carry over. A caught value of
 * unknown type goes through `toPlainErrorObject` first.
 */
export type ErrorInput = string | ErrorProps | Error
