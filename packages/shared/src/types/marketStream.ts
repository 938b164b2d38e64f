import type { EChannel, EMessageType, EOperation } from '@shared/enums/marketStream'
import type { MarketCandle, MarketTokenTransaction } from './marketToken'

export type MarketStreamRequest = {
  channel: EChannel
  networkId: string
  /** Empty for the network's coin. */
  tokenAddress: string
  /** How long a candle is. */
  chartType?: string
  currencyCode: string
  dataSource: 'okx'
}

export type MarketStreamOrder = { operation: EOperation; args: [MarketStreamRequest] }

/** The newest come first, and one may come again. Candles are whole: each replaces the one of its time. */
export type MarketStreamMessage = Pick<MarketStreamRequest, 'networkId' | 'tokenAddress' | 'currencyCode'> &
  (
    | { type: EMessageType.TXS_DATA; data: MarketTokenTransaction[] }
    | { type: EMessageType.PRICE_DATA; chartType: string; data: MarketCandle[] }
  )
