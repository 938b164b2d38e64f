import { NumberSizeableText, type SizableTextProps } from '@components/index'
import { getTokenPriceChangeStyle } from '@shared/tokens/getTokenPriceChangeStyle'
import type { MarketListToken } from './MarketListToken'

type PriceChangeProps = Omit<SizableTextProps, 'children'> & { token: MarketListToken }

/** Within a day. What has no price has no change either. */
export function PriceChange({ token: { price, change24h }, ...props }: PriceChangeProps) {
  const { changeColor, showPlusMinusSigns } = getTokenPriceChangeStyle({ priceChange: change24h })
  return (
    <NumberSizeableText
      size="$bodyMd"
      color={changeColor}
      numberOfLines={1}
      userSelect="none"
      formatter="priceChange"
      formatterOptions={{ showPlusMinusSigns }}
      {...props}
    >
      {price ? change24h : '--'}
    </NumberSizeableText>
  )
}
