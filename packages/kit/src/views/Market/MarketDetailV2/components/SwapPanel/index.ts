export { MarketTradePanel } from './MarketTradePanel'
export { SwapPanel } from './SwapPanel'
