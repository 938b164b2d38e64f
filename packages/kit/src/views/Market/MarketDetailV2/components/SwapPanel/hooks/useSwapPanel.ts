import { useState } from 'react'
import type { Slippage } from '@kit/components/SlippageSettingDialog'
import { swapSlippageAutoValue } from '@shared/constants/swap'
import { ESwapSlippageSegmentKey } from '@shared/enums/swap'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import { useTradeType, type ESwapDirection } from './useTradeType'

/** What the user has set in the panel. It ends with the panel. */
export function useSwapPanel(initialType?: ESwapDirection) {
  const { setTradeType, ...trade } = useTradeType(initialType)
  /** Of the token that pays, as it was typed. */
  const [paymentAmount, setPaymentAmount] = useState('')
  /** What buys the market's token, or is had for it. */
  const [paymentToken, setPaymentToken] = useState<SwapPresetToken>()
  const [slippage, setSlippage] = useState<Slippage>({
    key: ESwapSlippageSegmentKey.AUTO,
    value: swapSlippageAutoValue,
  })
  return {
    ...trade,
    paymentAmount,
    setPaymentAmount,
    paymentToken,
    slippage,
    setSlippage,
    setTradeType: (next: ESwapDirection) => {
      // It was an amount of the other token.
      if (next !== trade.tradeType) setPaymentAmount('')
      setTradeType(next)
    },
    setPaymentToken: (token: SwapPresetToken) => {
      if (trade.isBuy) setPaymentAmount('')
      setPaymentToken(token)
    },
  }
}
