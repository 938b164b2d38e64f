import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Another payment of the account took them while this one was being signed. */
export class CoinsTaken extends KelvraError {
  constructor() {
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_refused_coins_taken })
    super({ autoToast: true, message })
  }
}
