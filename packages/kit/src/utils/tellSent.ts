/*
 * Sums up a whole batch of send results in a single toast, where a result that was only signed
 * outranks an unanswered one.
 */
import { Toast } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SendTxResult } from '@shared/types/sendTxResult'

/** Says that a payment is on its way, and when the network hasn't answered yet. */
export function tellSent(results: SendTxResult[]): void {
  const { intl } = appLocale
  if (results.some(({ isOnlySigned }) => isOnlySigned)) {
    Toast.message({ title: 'Signed, not sent', message: 'The developer setting "Sign only" is on.' })
    return
  }
  // Success needs every result answered: with two of three answered, the user still gets the
  // message below.
  if (!results.some(({ isUnanswered }) => isUnanswered)) {
    Toast.success({ title: intl.formatMessage({ id: ETranslations.feedback_transaction_submitted }) })
    return
  }
  Toast.message({
    title: intl.formatMessage({ id: ETranslations.send_unanswered }),
    message: intl.formatMessage({ id: ETranslations.send_unanswered_desc }),
  })
}
