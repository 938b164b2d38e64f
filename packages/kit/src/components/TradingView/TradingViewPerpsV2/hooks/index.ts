export { useLiveCandles } from './useLiveCandles'
export { usePerpsTradingViewMessageHandler } from './usePerpsTradingViewMessageHandler'
export { useTradeMarks } from './useTradeMarks'
