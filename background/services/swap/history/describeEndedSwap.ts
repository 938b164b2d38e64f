/*
 * Turns an ended swap into a toast. The status alone picks the toast's method and title, while the
 * message explains the failure where there is an explanation and otherwise tells what was paid and
 * what came back.
 */
import BigNumber from 'bignumber.js'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { explainFailedSwap } from '@shared/helpers/explainFailedSwap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeBalance } from '@shared/numbers/writeBalance'
import { equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'

const { CANCELED, PARTIALLY_FILLED, SUCCESS } = ESwapTxHistoryStatus

/**
 * A partly filled swap counts as a success, and every status not named here ends as an error.
 */
function describeEnd(status: ESwapTxHistoryStatus) {
  if (status === SUCCESS || status === PARTIALLY_FILLED) {
    return { method: 'success', title: ETranslations.swap_page_toast_swap_successful } as const
  }
  if (status === CANCELED) {
    return { method: 'message', title: ETranslations.Limit_order_status_cancelled } as const
  }
  return { method: 'error', title: ETranslations.swap_page_toast_swap_failed } as const
}

/** What the user reads once a swap has ended. */
export function describeEndedSwap(item: SwapHistoryItem) {
  const { status, baseInfo, swapInfo } = item
  const { fromToken, toToken, fromAmount, toAmount } = baseInfo
  // What was charged beside the pay amount, in the same token.
  const extras = (swapInfo.otherFeeInfos ?? [])
    .filter(({ token }) => equalTokenNoCaseSensitive({ token1: token, token2: fromToken }))
    .map(({ amount }) => amount)
  // BigNumber adds decimal strings without rounding: 1 with an extra of 0.002 gives 1.002, and
  // without extras the pay amount stands alone. toFixed keeps exponents out of the text.
  const paid = BigNumber.sum(fromAmount, ...extras).toFixed()
  const { method, title } = describeEnd(status)
  const { formatMessage } = appLocale.intl
  return {
    method,
    title: formatMessage({ id: title }),
    message:
      explainFailedSwap(item) ??
      `${writeBalance(paid)} ${fromToken.symbol} → ${[toAmount && writeBalance(toAmount), toToken.symbol].filter(Boolean).join(' ')}`,
  }
}
