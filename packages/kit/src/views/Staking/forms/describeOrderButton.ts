/*
 * Picks the one text for the order button; the checks run from the strongest obstacle down, and
 * the first that applies wins.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import type { useEarnApproval } from './useEarnApproval'

type Text = { id: ETranslations; values?: Record<string, string> }

/** What the button of an order says: what stands in its way, or the next step. */
export function describeOrderButton({
  isWatching,
  isOff,
  problem,
  leave,
  orderText,
}: {
  isWatching: boolean
  isOff: boolean
  problem?: Text
  leave: Pick<ReturnType<typeof useEarnApproval>, 'isWaiting' | 'isBeingUsed' | 'isReady' | 'needsReset'>
  orderText: ETranslations
}): Text {
  if (isWatching) return { id: ETranslations.wallet_error_trade_with_watched_account }
  // An order that is off keeps its plain name, whatever the amount.
  if (isOff) return { id: orderText }
  if (problem) return problem
  if (leave.isWaiting) {
    return {
      id: leave.isBeingUsed ? ETranslations.global_waits_for_payment : ETranslations.earn_approval_waiting,
    }
  }
  if (leave.isReady) return { id: orderText }
  // With 50 still allowed and 80 wanted, a token that needs it is reset before it is approved
  // anew.
  return { id: leave.needsReset ? ETranslations.earn_reset_approval : ETranslations.global_approve }
}
