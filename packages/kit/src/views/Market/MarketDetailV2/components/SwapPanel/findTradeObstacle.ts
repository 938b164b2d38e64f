import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'

/** What is missing before an offer can be taken, in the order in which the user can see to it. */
export function findTradeObstacle({
  accountId,
  amount,
  decimals,
  balance,
  isOffline,
}: {
  accountId: string | undefined
  amount: string
  /** Of the token that pays. */
  decimals: number | undefined
  balance: string | undefined
  isOffline: boolean
}): ETranslations | undefined {
  if (!accountId) return ETranslations.swap_page_button_no_address
  if (accountHelpers.isWatchingAccount({ accountId })) {
    return ETranslations.wallet_error_trade_with_watched_account
  }
  const isAmount = findAmountProblem(amount, decimals) === undefined && toDecimal(amount).gt(0)
  if (!isAmount) return ETranslations.swap_page_button_enter_amount
  if (balance !== undefined && toDecimal(amount).gt(toDecimal(balance))) {
    return ETranslations.swap_page_button_insufficient_balance
  }
  return isOffline ? ETranslations.feedback_you_are_offline : undefined
}
