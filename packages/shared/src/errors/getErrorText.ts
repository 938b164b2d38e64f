import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { readErrorFields } from './readErrorFields'

/** What the user reads about a failure, in the current language. Takes live errors and plain copies. */
export function getErrorText(error: unknown): string {
  const { key, info, message, showsMessage, appendedMessage, disableFallbackMessage } = readErrorFields(error)
  if (key && !showsMessage) {
    const text = appLocale.intl.formatMessage({ id: key }, info)
    return appendedMessage ? `${text} (${appendedMessage})` : text
  }
  if (message || disableFallbackMessage) return message ?? ''
  return appLocale.intl.formatMessage({ id: ETranslations.global_an_error_occurred })
}
