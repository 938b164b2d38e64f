export { PerpOrderBook } from './PerpOrderBook'
export { ColorBlock, OrderBookPairRow, OrderBookVerticalRow, PerpBookText, useTextColor } from './rows'
export { ceilToTickFast, floorToTickFast, getMidPrice } from './tickRounding'
