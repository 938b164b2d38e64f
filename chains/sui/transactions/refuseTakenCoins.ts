/*
 * Ends a payment with a translated error when payments on their way hold its coins.
 */
import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

export function refuseTakenCoins(): never {
  const message = appLocale.intl.formatMessage({ id: ETranslations.send_refused_coins_taken })
  throw new KelvraError({ message })
}
