import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Another payment of the account took its nonce while this one was being confirmed. */
export class PlaceTaken extends KelvraError {
  constructor() {
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_refused_place_taken })
    super({ autoToast: true, message })
  }
}
