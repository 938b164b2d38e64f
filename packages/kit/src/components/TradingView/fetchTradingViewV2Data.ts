import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { MarketKLineData, MarketKLineRequest } from '@shared/types/marketToken'
import { sliceRequest } from './sliceRequest'

const fetchCandles = (request: MarketKLineRequest) =>
  backgroundApiProxy.serviceMarketV2.fetchMarketTokenKline(request)

const mergeCandles = (answers: readonly (MarketKLineData | null)[]): MarketKLineData | null => {
  const [first, ...others] = answers.filter((answer) => answer !== null)
  if (!first || others.length === 0) return first ?? null
  const points = [first, ...others].flatMap((answer) => answer.points)
  return { ...first, points, total: points.length }
}

/** Nothing when the request fails. */
export const fetchTradingViewV2Data = (request: MarketKLineRequest): Promise<MarketKLineData | null> =>
  fetchCandles(request).catch(() => null)

/** A range of any length, in as many requests as it takes. Nothing when one of them fails. */
export const fetchTradingViewV2DataWithSlicing = async ({
  interval,
  timeFrom,
  timeTo,
  ...token
}: MarketKLineRequest): Promise<MarketKLineData | null> => {
  try {
    const slices = sliceRequest(interval, timeFrom, timeTo, { isNativeToken: !token.tokenAddress })
    const answers = await Promise.all(
      slices.map(({ from, to }) => fetchCandles({ ...token, interval, timeFrom: from, timeTo: to })),
    )
    return mergeCandles(answers)
  } catch {
    return null
  }
}
