import { midOf, usePerpsMarketsAtom } from '@kit/states/jotai/contexts/perps'
import { formatPriceToSignificantDigits } from '@shared/perps/prices'

/** Between the best two orders of a coin. Both are missing until it is known. */
export function usePerpsMidPrice({ coin }: { coin: string }): {
  mid?: string
  midFormattedByDecimals?: string
} {
  const [mid] = midOf(coin).use()
  const [markets] = usePerpsMarketsAtom()
  if (mid === undefined) return {}
  const szDecimals = markets.find(({ name }) => name === coin)?.szDecimals
  return { mid, midFormattedByDecimals: formatPriceToSignificantDigits(mid, szDecimals) }
}
