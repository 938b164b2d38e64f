import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { readFields } from '@shared/helpers/readFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { PerpsExchangeError } from './PerpsExchangeError'

/** Whether a refusal is about the number of an action: that is used up, or too far from the exchange's own time. */
export const isAboutNonce = (response: unknown): response is string =>
  typeof response === 'string' && /\bnonce\b/i.test(response)

const mostBehindMs = getTimeDurationMs({ day: 2 })
const mostAheadMs = getTimeDurationMs({ day: 1 })
/** The first of two copies may have come in time, and been done. */
const marginMs = getTimeDurationMs({ minute: 10 })

/** Actions are numbered by the phone's clock. By a wrong one all are refused, so that none can have gone through. */
export function refuseWrongClock({
  payload,
  reply,
  exchangeTime,
}: {
  payload: unknown
  reply: unknown
  /** By the reply itself; not a number where that doesn't tell. */
  exchangeTime: number
}): void {
  const { response } = readFields(reply)
  const ahead = Number(readFields(payload).nonce) - exchangeTime
  if (!isAboutNonce(response) || !(ahead < -mostBehindMs - marginMs || ahead > mostAheadMs + marginMs)) return
  throw new PerpsExchangeError({
    outcome: 'refused',
    notice: appLocale.intl.formatMessage({ id: ETranslations.vudad_time_error_description }),
    exchangeText: response,
  })
}
