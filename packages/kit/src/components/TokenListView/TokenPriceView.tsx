/*
 * Shows a token's price in the chosen currency, read from the list state by key.
 */
import { memo } from 'react'
import { NumberSizeableText, type SizableTextProps } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { useTokenValue } from '@kit/states/jotai/contexts/tokenList'

type TokenPriceViewProps = Omit<SizableTextProps, 'children'> & { $key?: string }

export const TokenPriceView = memo(({ $key, ...props }: TokenPriceViewProps) => {
  const currency = useCurrencySymbol()
  // Without a record the price is drawn as 0, so the line is there before the values are.
  return (
    <NumberSizeableText formatter="price" formatterOptions={{ currency }} {...props}>
      {useTokenValue({ $key })?.price ?? 0}
    </NumberSizeableText>
  )
})
TokenPriceView.displayName = 'TokenPriceView'
