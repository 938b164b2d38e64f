import type { SizableTextProps } from '@components/index'
import { PriceChange as SharedPriceChange } from '@kit/components/PriceChange/PriceChange'
import type { MarketListToken } from './MarketListToken'

type PriceChangeProps = Omit<SizableTextProps, 'children'> & { token: MarketListToken }

/** Within a day. What has no price has no change either. */
export const PriceChange = ({ token: { price, change24h }, ...props }: PriceChangeProps) => (
  <SharedPriceChange size="$bodyMd" numberOfLines={1} userSelect="none" {...props}>
    {price ? change24h : '--'}
  </SharedPriceChange>
)
