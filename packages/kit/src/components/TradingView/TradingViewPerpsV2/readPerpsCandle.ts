import type { CandleEvent } from '@nktkas/hyperliquid/api/subscription'
import type { MarketCandle } from '@shared/types/marketToken'

/** The exchange counts in milliseconds, the chart in seconds. */
export const readPerpsCandle = ({
  t,
  o,
  h,
  l,
  c,
  v,
}: Pick<CandleEvent, 't' | 'o' | 'h' | 'l' | 'c' | 'v'>): MarketCandle => ({ t: t / 1000, o, h, l, c, v })
