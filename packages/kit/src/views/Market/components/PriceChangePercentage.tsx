import { NumberSizeableText, SizableText, type NumberSizeableTextProps } from '@components/index'
import { formatPriceChangeDisplay } from './formatPriceChangeDisplay'

/** A change in percent, in the colour of its direction. */
export function PriceChangePercentage({ children, ...props }: NumberSizeableTextProps) {
  if (children == null || children === '') return <SizableText size="$bodyMd">-</SizableText>
  return (
    <NumberSizeableText
      size="$bodyMd"
      formatter="priceChange"
      formatterOptions={{ showPlusMinusSigns: Number(children) !== 0 }}
      numberOfLines={1}
      userSelect="none"
      color={formatPriceChangeDisplay(children).color}
      {...props}
    >
      {children}
    </NumberSizeableText>
  )
}
