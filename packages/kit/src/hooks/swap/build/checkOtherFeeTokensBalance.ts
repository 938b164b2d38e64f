/*
 * Compares each extra fee of a quote with the account's balance of that token, all at the same
 * time. It resolves to false if one falls short, and to true when the quote has no such fees.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePayment } from '@shared/numbers/writePayment'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapOrder } from './SwapOrder'

/** Some offers cost fees in other tokens. Says which of them the account doesn't have enough of. */
export async function checkOtherFeeTokensBalance({
  quote,
  address,
  accountId,
}: Pick<SwapOrder, 'quote'> & Partial<Pick<SwapOrder, 'address' | 'accountId'>>): Promise<boolean> {
  const { formatMessage } = appLocale.intl
  const checks = (quote.fee?.otherFeeInfos ?? []).map(async ({ token, amount }) => {
    const [detail] = await backgroundApiProxy.serviceSwap
      .fetchSwapTokenDetails({
        networkId: token.networkId,
        contractAddress: token.contractAddress,
        accountAddress: address,
        accountId,
      })
      .catch(() => [])
    // A failed request or an unknown balance counts as enough: only a balance that is known can
    // stop the swap.
    if (detail?.balanceParsed === undefined) return true
    // If the fee is in the token being sold, both come from one balance: selling 5 with a fee of 2
    // needs 7.
    const isPaid = equalTokenNoCaseSensitive({ token1: token, token2: quote.fromTokenInfo })
    const needed = toDecimal(amount).plus(isPaid ? toDecimal(quote.fromAmount ?? '0') : 0)
    if (toDecimal(detail.balanceParsed).gte(needed)) return true
    Toast.error({
      title: formatMessage(
        { id: ETranslations.swap_page_toast_insufficient_balance_title },
        { token: token.symbol },
      ),
      message: formatMessage(
        { id: ETranslations.swap_page_toast_insufficient_balance_content },
        { token: token.symbol, number: writePayment(amount) },
      ),
    })
    return false
  })
  // Waits for all checks, so that each token that falls short gets its own toast.
  return (await Promise.all(checks)).every(Boolean)
}
