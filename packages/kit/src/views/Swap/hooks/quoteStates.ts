import { useMemo } from 'react'
import { useSettingsAtom } from '@background/states/atoms'
import {
  useSwapQuoteCurrentSelectAtom,
  useSwapQuoteEventTotalCountAtom,
  useSwapQuoteFetchingAtom,
  useSwapQuoteListAtom,
  useSwapSilenceQuoteLoading,
} from '@kit/states/jotai/contexts/swap'
import { swapSlippageAutoValue } from '@shared/constants/swap'
import { ESwapSlippageSegmentKey } from '@shared/enums/swap'

/** Offers are being asked for, or refreshed unseen. */
export function useSwapQuoteLoading(): boolean {
  const [isFetching] = useSwapQuoteFetchingAtom()
  const [isRefreshing] = useSwapSilenceQuoteLoading()
  return isFetching || isRefreshing
}

/** Some of the announced offers are still to come. */
export function useSwapQuoteEventFetching(): boolean {
  const [{ count, eventId }] = useSwapQuoteEventTotalCountAtom()
  const [quotes] = useSwapQuoteListAtom()
  if (count <= 0) return false
  return quotes.length !== count || quotes.some((quote) => quote.eventId !== eventId)
}

/** How far the price may move, in percent: by the offer's own suggestion, or as the user wants it. */
export function useSwapSlippagePercentageModeInfo() {
  const [{ swapSlippagePercentageMode: key, swapSlippagePercentageCustomValue: customValue }] =
    useSettingsAtom()
  const [quote] = useSwapQuoteCurrentSelectAtom()
  const suggested = quote?.autoSuggestedSlippage
  return useMemo(() => {
    const autoValue = suggested ?? swapSlippageAutoValue
    const value = key === ESwapSlippageSegmentKey.AUTO ? autoValue : customValue
    return { slippageItem: { key, value }, autoValue }
  }, [suggested, key, customValue])
}
