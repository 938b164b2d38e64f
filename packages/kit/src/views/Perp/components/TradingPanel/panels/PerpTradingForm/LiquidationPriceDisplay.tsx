/*
 * Shows the liquidation price of what the form would order on one side.
 */
import { NumberSizeableText, SizableText, type SizableTextProps } from '@components/index'
import type { PerpsSide } from '@shared/perps/positions'
import { useLiquidationPrice } from '../../order/useTradingCalculationsForSide'

/** At which price the exchange would close what the order opens. */
export function LiquidationPriceDisplay({
  isMobile = false,
  textSize = isMobile ? '$bodySm' : '$bodyMd',
  side,
}: {
  isMobile?: boolean
  textSize?: SizableTextProps['size']
  side: PerpsSide
}) {
  const price = useLiquidationPrice(side)
  // Stands for several cases: the market isn't known yet, the form is still missing something, or
  // the calculation gave no price. It doesn't mean that the position can't be liquidated.
  if (!price) return <SizableText size={textSize}>N/A</SizableText>
  return (
    <NumberSizeableText size={textSize} formatter="price" formatterOptions={{ currency: '$' }}>
      {price.toFixed()}
    </NumberSizeableText>
  )
}
