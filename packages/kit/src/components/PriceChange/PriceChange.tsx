import { NumberSizeableText, type NumberSizeableTextProps } from '@components/index'
import { getTokenPriceChangeStyle } from '@shared/tokens/getTokenPriceChangeStyle'

/** By how many percent something is worth more or less, in the colour of its direction. */
export function PriceChange({ children, ...props }: NumberSizeableTextProps) {
  const { changeColor, showPlusMinusSigns } = getTokenPriceChangeStyle({ priceChange: children })
  return (
    <NumberSizeableText
      formatter="priceChange"
      formatterOptions={{ showPlusMinusSigns }}
      color={changeColor}
      {...props}
    >
      {children}
    </NumberSizeableText>
  )
}
