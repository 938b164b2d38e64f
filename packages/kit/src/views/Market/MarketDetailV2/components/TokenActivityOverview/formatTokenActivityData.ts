import type { MarketRange, MarketTokenDetail } from '@shared/types/marketToken'

export type TokenActivityData = Record<'buys' | 'sells' | 'buyVolume' | 'sellVolume' | 'totalVolume', number>

const longerRanges: readonly MarketRange[] = ['4h', '8h', '24h']

const read = (value: string | number | undefined): number => {
  const number = Number(value)
  return Number.isFinite(number) ? number : 0
}

/** What was traded in a range; any other key means the last hour. */
export function formatTokenActivityData(
  data: MarketTokenDetail | undefined,
  rangeKey: string,
): TokenActivityData {
  const range = longerRanges.find((one) => one === rangeKey) ?? '1h'
  const buyVolume = read(data?.[`vBuy${range}`])
  const sellVolume = read(data?.[`vSell${range}`])
  return {
    buys: read(data?.[`buy${range}Count`]),
    sells: read(data?.[`sell${range}Count`]),
    buyVolume,
    sellVolume,
    totalVolume: read(data?.[`volume${range}`]) || buyVolume + sellVolume,
  }
}
