import { NumberSizeableText, SizableText, YStack } from '@components/index'
import { PriceChange } from '@kit/components/PriceChange/PriceChange'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'

/** What a token costs, and by how many percent that has changed within a day. */
export function PriceColumn({ price, change }: { price?: string; change?: string }) {
  const currency = useCurrencySymbol()
  if (!price) return <SizableText color="$textSubdued">--</SizableText>
  return (
    <YStack alignItems="flex-end" flexShrink={0}>
      <NumberSizeableText size="$bodyLgMedium" formatter="price" formatterOptions={{ currency }}>
        {price}
      </NumberSizeableText>
      {change !== undefined && <PriceChange size="$bodyMd">{change}</PriceChange>}
    </YStack>
  )
}
