export { ChartCover } from './ChartCover'
export { TradingView } from './TradingView'
export type { ExchangePair } from './TradingViewV1'
