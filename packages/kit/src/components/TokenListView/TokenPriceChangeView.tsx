import { memo } from 'react'
import { NumberSizeableText, type SizableTextProps } from '@components/index'
import { useTokenValue } from '@kit/states/jotai/contexts/tokenList'
import { getTokenPriceChangeStyle } from '@shared/tokens/getTokenPriceChangeStyle'

type TokenPriceChangeViewProps = Omit<SizableTextProps, 'children'> & { $key?: string }

export const TokenPriceChangeView = memo(({ $key, ...props }: TokenPriceChangeViewProps) => {
  const priceChange = useTokenValue({ $key })?.price24h ?? 0
  const { changeColor, showPlusMinusSigns } = getTokenPriceChangeStyle({ priceChange })
  return (
    <NumberSizeableText
      formatter="priceChange"
      formatterOptions={{ showPlusMinusSigns }}
      color={changeColor}
      {...props}
    >
      {priceChange}
    </NumberSizeableText>
  )
})
TokenPriceChangeView.displayName = 'TokenPriceChangeView'
