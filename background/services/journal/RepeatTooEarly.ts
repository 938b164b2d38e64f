import { KelvraError } from '@shared/errors'
import { formatDistanceStrict } from '@shared/helpers/formatDistanceStrict'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const minuteMs = getTimeDurationMs({ minute: 1 })

/** A refused payment has run out, but a node that lags may still let it in, beside the one that would be signed now. */
export class RepeatTooEarly extends KelvraError {
  constructor({ leftMs }: { leftMs: number }) {
    const time = formatDistanceStrict(Math.ceil(leftMs / minuteMs) * minuteMs, 0, true)
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_repeat_too_early }, { time })
    super({ autoToast: true, message })
  }
}
