import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** What was to be sped up or cancelled isn't waiting any more. */
export class PaymentEnded extends KelvraError {
  constructor() {
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_replace_too_late })
    super({ autoToast: true, message })
  }
}
