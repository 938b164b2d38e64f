/*
 * Renders a change in the colour that formatPriceChangeDisplay gives for it, or a dash.
 */
import { SizableText, type NumberSizeableTextProps } from '@components/index'
import { PriceChange } from '@kit/components/PriceChange/PriceChange'
import { formatPriceChangeDisplay } from './formatPriceChangeDisplay'

/** A change in percent, or a sign that nobody knows it. */
export function PriceChangePercentage({ children, ...props }: NumberSizeableTextProps) {
  // Zero passes this check and is drawn as a change. The dash ignores the caller's props, even the
  // size.
  if (children == null || children === '') return <SizableText size="$bodyMd">-</SizableText>
  return (
    <PriceChange
      size="$bodyMd"
      numberOfLines={1}
      userSelect="none"
      color={formatPriceChangeDisplay(children).color}
      {...props}
    >
      {children}
    </PriceChange>
  )
}
