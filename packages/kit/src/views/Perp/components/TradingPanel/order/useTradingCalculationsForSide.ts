import type { BigNumber } from 'bignumber.js'
import { useMemo } from 'react'
import { useTradingFormAtom } from '@kit/states/jotai/contexts/perps'
import type { PerpsSide } from '@shared/perps/positions'
import { draftOrder } from './draftOrder'
import { measureOrder } from './measureOrder'
import { useOrderMarket } from './useOrderMarket'

/** What the form would order on one side, and what that costs and risks. Nothing while the exchange hasn't told enough. */
export function useTradingCalculationsForSide(side: PerpsSide) {
  const [form] = useTradingFormAtom()
  const market = useOrderMarket()
  return useMemo(() => {
    if (!market) return undefined
    const draft = draftOrder(form, side, market)
    return 'missing' in draft ? draft : { ...draft, figures: measureOrder(draft.order, market) }
  }, [form, side, market])
}

export function useLiquidationPrice(side: PerpsSide): BigNumber | undefined {
  const calculations = useTradingCalculationsForSide(side)
  if (!calculations || 'missing' in calculations) return undefined
  return calculations.figures.liquidationPrice ?? undefined
}
