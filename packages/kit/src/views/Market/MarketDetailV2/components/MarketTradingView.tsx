import { memo } from 'react'
import { TradingViewV2, type TradingViewV2Props } from '@kit/components/TradingView/TradingViewV2'

type MarketTradingViewProps = Pick<TradingViewV2Props, 'tokenAddress' | 'networkId' | 'dataSource'> & {
  tokenSymbol?: string
  decimal?: number
}

/** The chart of a token's page, which its own refreshes don't draw again. */
export const MarketTradingView = memo(function MarketTradingView({
  tokenSymbol = '',
  decimal = 8,
  ...token
}: MarketTradingViewProps) {
  return <TradingViewV2 symbol={tokenSymbol} decimal={decimal} {...token} />
})
