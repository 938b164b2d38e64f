import type { MarketKLineData, MarketTokenDetail } from '@shared/types/marketToken'

/** What the chart's page asks the app for, and tells it. All names begin alike: nothing else leaves the page. */
export const chartMethodPrefix = 'tradingview_'
export const analyticsPrefix = `${chartMethodPrefix}analytics_`

export type ChartStatus = 'shown' | 'empty' | 'unavailable'

/** In seconds. */
export type CandleRequest = { resolution: string; from: number; to: number }

/** As `chartReady` carries it. */
export const readStatus = (data: unknown): ChartStatus | undefined => {
  const { status } = { status: undefined, ...(data as object | undefined) }
  return status === 'shown' || status === 'empty' || status === 'unavailable' ? status : undefined
}

type Message<Type extends string, Payload> = { type: Type; payload: Payload }

/** What the app posts into the page. */
export type ChartUpdate =
  | Message<
      'kLineData',
      { type: 'history'; kLineData: MarketKLineData; requestData: CandleRequest & { method: string } }
    >
  | Message<'autoKLineUpdate', { type: 'realtime'; kLineData: MarketKLineData; timestamp: number }>
  | Message<
      'tokenDetailUpdate',
      { tokenDetail: MarketTokenDetail; timestamp: number; tokenAddress: string; networkId: string }
    >
