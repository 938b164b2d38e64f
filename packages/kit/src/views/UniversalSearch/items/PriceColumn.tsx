import { NumberSizeableText, SizableText, YStack } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { getTokenPriceChangeStyle } from '@shared/tokens/getTokenPriceChangeStyle'

/** What a token costs, and by how many percent that has changed within a day. */
export function PriceColumn({ price, change }: { price?: string; change?: string }) {
  const currency = useCurrencySymbol()
  const { changeColor, showPlusMinusSigns } = getTokenPriceChangeStyle({ priceChange: change })
  if (!price) return <SizableText color="$textSubdued">--</SizableText>
  return (
    <YStack alignItems="flex-end" flexShrink={0}>
      <NumberSizeableText size="$bodyLgMedium" formatter="price" formatterOptions={{ currency }}>
        {price}
      </NumberSizeableText>
      {change !== undefined && (
        <NumberSizeableText
          size="$bodyMd"
          color={changeColor}
          formatter="priceChange"
          formatterOptions={{ showPlusMinusSigns }}
        >
          {change}
        </NumberSizeableText>
      )}
    </YStack>
  )
}
