import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readErrorFields } from './readErrorFields'

/** The HTTP client's codes for a request without a reply. What it says beside them is of no use to users. */
const noReplyCodes = new Set<unknown>(['ERR_NETWORK', 'ECONNABORTED'])

/** Whether a request came back without a reply, so that the same one may succeed later. */
export function checkIsUnanswered(error: unknown): boolean {
  const { key, code } = readErrorFields(error)
  return key === ETranslations.global_network_error_help_text || noReplyCodes.has(code)
}

/**
 * What the user reads about a failure, in the current language. Takes live errors and plain copies. Libraries and browsers
 * speak to developers: only what the app's own errors were given is shown.
 */
export function getErrorText(error: unknown): string {
  const { key, info, message, code, showsMessage, appendedMessage, disableFallbackMessage } =
    readErrorFields(error)
  if (key && !showsMessage) {
    const text = appLocale.intl.formatMessage({ id: key }, info)
    return appendedMessage ? `${text} (${appendedMessage})` : text
  }
  if (noReplyCodes.has(code)) {
    return appLocale.intl.formatMessage({ id: ETranslations.global_network_error_help_text })
  }
  if ((message && showsMessage) || disableFallbackMessage) return message ?? ''
  return appLocale.intl.formatMessage({ id: ETranslations.send_engine_internal_error })
}
