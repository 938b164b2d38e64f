import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { getErrorText } from './getErrorText'
import { readErrorFields } from './readErrorFields'

/** What support can make more of than the user. */
export type ErrorDetails = { errorCode?: number | string; requestId?: string; diagnosticText?: string }

/** They say no more than that something went wrong. */
const vague = [ETranslations.send_engine_internal_error, ETranslations.global_server_error]

export function readErrorDetails(error: unknown): ErrorDetails {
  const { code: errorCode, requestId, message } = readErrorFields(error)
  const text = getErrorText(error)
  const isVague = vague.some((id) => text === appLocale.intl.formatMessage({ id }))
  return { errorCode, requestId, diagnosticText: isVague && message !== text ? message : undefined }
}
