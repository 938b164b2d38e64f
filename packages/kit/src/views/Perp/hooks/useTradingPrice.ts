/*
 * Picks the current mid price from two sources and offers it as text and as a number, with a check
 * that it can be used.
 */
import type { BigNumber } from 'bignumber.js'
import { useMemo } from 'react'
import { usePerpsActiveAssetAtom, usePerpsActiveAssetCtxAtom } from '@background/states/atoms'
import { midOf } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'

/** At which the shown market is traded now. */
export function useTradingPrice(): { midPrice?: string; midPriceBN: BigNumber; isValid: boolean } {
  const [{ coin }] = usePerpsActiveAssetAtom()
  const [active] = usePerpsActiveAssetCtxAtom()
  const [mid] = midOf(coin).use()
  // The context may belong to another coin; its price counts only if the coins match.
  const midPrice = active?.coin === coin ? active.ctx.midPrice : mid
  return useMemo(() => {
    // A missing price becomes 0, which isValid refuses.
    const midPriceBN = toDecimal(midPrice ?? 0)
    return { midPrice, midPriceBN, isValid: midPriceBN.isFinite() && midPriceBN.gt(0) }
  }, [midPrice])
}
