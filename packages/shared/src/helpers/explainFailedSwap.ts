import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'

/** Whoever only reads that it failed doesn't know where their coins are, and whether to pay once more. */
export function explainFailedSwap({
  status,
  txInfo: { isPaid },
  baseInfo: { fromToken },
  swapInfo,
}: Pick<SwapHistoryItem, 'status' | 'txInfo' | 'baseInfo' | 'swapInfo'>): string | undefined {
  if (status !== ESwapTxHistoryStatus.FAILED || isPaid === undefined) return undefined
  const { formatMessage } = appLocale.intl
  const { providerName: provider } = swapInfo.provider
  if (isPaid) return formatMessage({ id: ETranslations.swap_payout_failed }, { provider })
  const symbol = cleanTokenSymbol(fromToken.symbol)
  return formatMessage({ id: ETranslations.swap_failed_unspent }, { symbol })
}
