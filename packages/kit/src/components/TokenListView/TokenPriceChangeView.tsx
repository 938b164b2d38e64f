/*
 * Shows how a token's price changed over 24 hours, read from the list state by key.
 */
import { memo } from 'react'
import type { SizableTextProps } from '@components/index'
import { useTokenValue } from '@kit/states/jotai/contexts/tokenList'
import { PriceChange } from '../PriceChange/PriceChange'

type TokenPriceChangeViewProps = Omit<SizableTextProps, 'children'> & { $key?: string }

export const TokenPriceChangeView = memo(({ $key, ...props }: TokenPriceChangeViewProps) => {
  // Without a record the change counts as 0 and reads 0.00%.
  const priceChange = useTokenValue({ $key })?.price24h ?? 0
  return <PriceChange {...props}>{priceChange}</PriceChange>
})
TokenPriceChangeView.displayName = 'TokenPriceChangeView'
