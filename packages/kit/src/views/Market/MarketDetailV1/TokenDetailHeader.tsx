import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { Token } from '@kit/components/Token/Token'
import { findTradePlatform } from '@kit/hooks/marketTrade/findTradePlatform'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { MarketTokenDetailV1 } from '@shared/types/marketCoin'
import { PriceChangePercentage } from '../components/PriceChangePercentage'

export type MarketCoinDetail = Omit<MarketTokenDetailV1, 'tickers'>

/** What the coin is called and costs. */
export function TokenDetailHeader({ coin }: { coin: MarketCoinDetail }) {
  const { formatMessage } = useIntl()
  const { name, symbol, image, stats } = coin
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
      <XStack gap="$2" alignItems="baseline" flexWrap="wrap">
        {stats.currentPrice ? (
          <>
            <Currency size="$heading3xl" formatter="price">
              {stats.currentPrice}
            </Currency>
            <PriceChangePercentage size="$bodyLgMedium">
              {stats.performance.priceChangePercentage24h}
            </PriceChangePercentage>
          </>
        ) : (
          <SizableText size="$bodyLg" color="$textSubdued">
            {formatMessage({ id: ETranslations.market_never_traded })}
          </SizableText>
        )}
      </XStack>
    </YStack>
  )
}
