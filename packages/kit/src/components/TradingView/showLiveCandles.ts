/*
 * Sends a batch of fresh candles to the chart's page, then copies the latest close into the token
 * detail that the app holds. Both sides are compared by network and address through one shared
 * key, so a price only lands on the detail of the chart's own token.
 */
import type { RefObject } from 'react'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketKLineData, MarketTokenDetail } from '@shared/types/marketToken'
import type { ChartHandle } from './ChartFrame'
import type { ChartUpdate } from './page/chartMessages'

export type LiveChart = {
  tokenAddress: string
  networkId: string
  webRef: RefObject<ChartHandle | null>
  enabled?: boolean
}

type Token = Pick<LiveChart, 'tokenAddress' | 'networkId'>

export const isSameToken = (...tokens: [Token, Token]): boolean => {
  const [one, other] = tokens.map(({ networkId, tokenAddress }) =>
    getWatchListKey({ chainId: networkId, contractAddress: tokenAddress }),
  )
  return one === other
}

export const isDetailOf = (token: Token, { networkId, address }: MarketTokenDetail): boolean =>
  isSameToken(token, { networkId, tokenAddress: address })

/** Hands the newest minutes to the chart, and their last price to the rest of the token's page. */
export const showLiveCandles = ({
  chart,
  kLineData,
  timestamp,
  isAfterGap,
  detail,
  setTokenDetail,
}: {
  chart: LiveChart
  kLineData: MarketKLineData
  /** In seconds. */
  timestamp: number
  isAfterGap?: boolean
  detail?: MarketTokenDetail
  setTokenDetail: (detail: MarketTokenDetail) => void
}): void => {
  // The last point must be the newest, since its close becomes the price. `toSorted` leaves the
  // caller's array as it was.
  const points = kLineData.points.toSorted((a, b) => a.t - b.t)
  const update: ChartUpdate = {
    type: 'autoKLineUpdate',
    payload: { type: 'realtime', kLineData: { ...kLineData, points }, timestamp, isAfterGap },
  }
  chart.webRef.current?.sendMessageViaInjectedScript(update)
  const price = points.at(-1)?.c
  // An empty batch still reaches the chart but leaves the price alone. An equal price stops here
  // too, which spares the detail's readers a new object.
  if (price === undefined || !detail || !isDetailOf(chart, detail) || detail.price === price) return
  setTokenDetail({ ...detail, price, lastUpdated: timestamp * 1000 })
}
