import { SentInPart } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { isRefusal } from './isRefusal'

/** Whoever refuses a later step, or reads only why it failed, would believe that nothing went out. */
export function createSentInPart(error: unknown): SentInPart {
  const notice = appLocale.intl.formatMessage({ id: ETranslations.send_sent_in_part })
  return new SentInPart(isRefusal(error) ? undefined : `${getErrorText(error)} ${notice}`)
}
