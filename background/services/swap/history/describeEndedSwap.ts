import BigNumber from 'bignumber.js'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'

const { PARTIALLY_FILLED, SUCCESS } = ESwapTxHistoryStatus

/** What the user reads once a swap has ended. */
export function describeEndedSwap({ status, baseInfo, swapInfo }: SwapHistoryItem) {
  const { fromToken, toToken, fromAmount, toAmount } = baseInfo
  // What was charged beside the pay amount, in the same token.
  const extras = (swapInfo.otherFeeInfos ?? [])
    .filter(({ token }) => equalTokenNoCaseSensitive({ token1: token, token2: fromToken }))
    .map(({ amount }) => amount)
  const paid = BigNumber.sum(fromAmount, ...extras).toFixed()
  const show = (amount: string, { symbol }: { symbol: string }) =>
    `${numberFormat(amount, { formatter: 'balance' })} ${symbol}`
  const isFilled = status === SUCCESS || status === PARTIALLY_FILLED
  const title = isFilled
    ? ETranslations.swap_page_toast_swap_successful
    : ETranslations.swap_page_toast_swap_failed
  return {
    method: isFilled ? ('success' as const) : ('error' as const),
    title: appLocale.intl.formatMessage({ id: title }),
    message: `${show(paid, fromToken)} → ${show(toAmount, toToken)}`,
  }
}
