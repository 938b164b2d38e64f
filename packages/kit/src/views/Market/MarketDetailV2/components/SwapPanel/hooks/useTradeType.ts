import { useState } from 'react'

export enum ESwapDirection {
  BUY = 'buy',
  SELL = 'sell',
}

/** Whether the market's token is bought or sold. */
export function useTradeType(initial = ESwapDirection.BUY) {
  const [tradeType, setTradeType] = useState(initial)
  return {
    tradeType,
    setTradeType,
    isBuy: tradeType === ESwapDirection.BUY,
    isSell: tradeType === ESwapDirection.SELL,
  }
}
