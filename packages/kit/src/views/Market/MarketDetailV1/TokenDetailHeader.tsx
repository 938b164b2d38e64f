/*
 * Heads the coin's page with its picture, cleaned name, current price and 24-hour change. The coin
 * comes in as a prop and nothing is fetched or kept here.
 */
import { SizableText, XStack, YStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import { findTradePlatform } from '@kit/hooks/marketTrade/findTradePlatform'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { MarketTokenDetailV1 } from '@shared/types/marketCoin'
import { PriceHeading } from '../components/PriceHeading'

/**
 * Without tickers in the type, the parts of the page that take this coin cannot come to depend on
 * them.
 */
export type MarketCoinDetail = Omit<MarketTokenDetailV1, 'tickers'>

/** What the coin is called and costs. */
export function TokenDetailHeader({ coin }: { coin: MarketCoinDetail }) {
  const { name, symbol, image, stats } = coin
  // For a coin without a trade platform all three are undefined, and the token is drawn from its
  // image and symbol alone.
  const { kelvraNetworkId, tokenAddress, isNative } = findTradePlatform(coin) ?? {}
  return (
    <YStack px="$5" pt="$1" gap="$1">
      <XStack alignItems="center" gap="$2">
        <Token
          size="sm"
          tokenImageUri={image}
          symbol={symbol}
          networkId={kelvraNetworkId}
          tokenAddress={tokenAddress}
          isNative={isNative}
        />
        <SizableText size="$headingSm" color="$textSubdued" flexShrink={1}>
          {cleanTokenName(name)}
        </SizableText>
      </XStack>
      <PriceHeading price={stats.currentPrice} change={stats.performance.priceChangePercentage24h} />
    </YStack>
  )
}
