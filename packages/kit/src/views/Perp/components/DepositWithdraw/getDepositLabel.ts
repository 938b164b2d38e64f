/*
 * Picks the text key for the deposit button through a chain of early returns, so the first match
 * wins. Too large an amount hides a running quote, and that hides a stale one. Only after these
 * does the quote's allowance count, split by the kind of account that has to confirm.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** What the button does next, or what keeps it from that. */
export function getDepositLabel({
  isTooMuch,
  isLoading,
  mustAskAgain,
  allowance,
  accountId,
}: {
  isTooMuch: boolean
  isLoading: boolean
  mustAskAgain: boolean
  allowance: SwapQuoteResult['allowanceResult']
  accountId: string
}): ETranslations {
  if (isTooMuch) return ETranslations.earn_insufficient_balance
  if (isLoading) return ETranslations.swap_page_button_fetching_quotes
  if (mustAskAgain) return ETranslations.swap_page_button_refresh_quotes
  if (!allowance) return ETranslations.perp_trade_deposit
  if (accountHelpers.isHwOrQrAccount({ accountId })) {
    // A reset costs one confirmation more, so the label says 3 instead of 2.
    return allowance.shouldResetApprove
      ? ETranslations.swap_review_confirm_3_on_device
      : ETranslations.swap_review_confirm_2_on_device
  }
  if (accountHelpers.isExternalAccount({ accountId })) {
    return allowance.shouldResetApprove
      ? ETranslations.swap_review_confirm_3_on_wallet
      : ETranslations.swap_review_confirm_2_on_wallet
  }
  return ETranslations.perp_lifi_deposit_approve
}
