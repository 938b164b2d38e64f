/*
 * Shows a price with the current currency symbol and its time, one above the other on wide screens
 * and side by side elsewhere.
 */
import { NumberSizeableText, SizableText, Stack, useMedia } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'

type PriceLabelProps = { price: number | null; time: string; opacity: number }

/** The price at the place of the line that is pointed at. */
export function PriceLabel({ price, time, opacity }: PriceLabelProps) {
  const { gtMd } = useMedia()
  const currency = useCurrencySymbol()
  // The time is made transparent rather than removed when there is no price, so it keeps its
  // place. The outer opacity hides both.
  return (
    <Stack
      flexDirection={gtMd ? 'column' : 'row'}
      alignItems="baseline"
      gap={gtMd ? '$0' : '$2'}
      opacity={opacity}
    >
      <SizableText size="$bodyMd" color={gtMd ? '$textSubdued' : '$text'} opacity={price === null ? 0 : 1}>
        {time}
      </SizableText>
      <NumberSizeableText size="$bodyMdMedium" formatter="price" formatterOptions={{ currency }}>
        {price}
      </NumberSizeableText>
    </Stack>
  )
}
