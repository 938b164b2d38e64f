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

/** In the page's address: its candles are those of a perpetual. */
export const perpetualsSource = 'perpetuals'

export const priceScaleMethod = `${chartMethodPrefix}getHyperliquidPriceScale`
export const priceScaleResponse = 'HYPERLIQUID_PRICESCALE_RESPONSE'
export const marksMethod = `${chartMethodPrefix}getMarks`

/** A trade of the user. */
export type TradeMark = {
  id: string
  /** In seconds. */
  time: number
  side: 'buy' | 'sell'
}

export enum MESSAGE_TYPES {
  MARKS_UPDATE = 'MARKS_UPDATE',
  /** Has all marks there are when the page asks. */
  MARKS_RESPONSE = 'MARKS_RESPONSE',
}

export enum EMarksUpdateOperationEnum {
  INCREMENTAL = 'incremental',
  REPLACE = 'replace',
  CLEAR = 'clear',
}

export type MarksUpdate = { operation: EMarksUpdateOperationEnum; marks: readonly TradeMark[] }

type Message<Type extends string, Payload> = { type: Type; payload: Payload }

/** What the app posts into the page. */
export type ChartUpdate =
  | Message<
      'kLineData',
      { type: 'history'; kLineData: MarketKLineData; requestData: CandleRequest & { method: string } }
    >
  | Message<
      'autoKLineUpdate',
      {
        type: 'realtime'
        kLineData: MarketKLineData
        timestamp: number
        /** Too many minutes were missed before them to tell each: the page reads anew what it shows. */
        isAfterGap?: boolean
      }
    >
  | Message<
      'tokenDetailUpdate',
      { tokenDetail: MarketTokenDetail; timestamp: number; tokenAddress: string; networkId: string }
    >
  | Message<typeof priceScaleResponse, { priceScale: number; minmov: 1; requestId: unknown }>
  | Message<MESSAGE_TYPES.MARKS_RESPONSE, { marks: readonly TradeMark[] }>
  | Message<MESSAGE_TYPES.MARKS_UPDATE, MarksUpdate>
