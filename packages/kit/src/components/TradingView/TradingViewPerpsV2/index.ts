export { simulateTradeEvent } from './simulateTradeEvent'
export { TradingViewPerpsV2 } from './TradingViewPerpsV2'
