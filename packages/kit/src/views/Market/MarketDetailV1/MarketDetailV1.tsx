/*
 * Shows the page of one coin, looked up by its CoinGecko id and asked for again at intervals. The
 * answer decides what is drawn: a loading state, a notice that the token is unknown, or the page
 * itself. One coin object feeds the header, chart, figures, contracts and pools. The star, the
 * earn entry and the swap footer also need a platform on which the coin can be traded, and each
 * looks it up with findTradePlatform.
 */
import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { HeaderButtonGroup, Page, useDeferredPromise, XStack, YStack } from '@components/index'
import { EarnEntry } from '@kit/components/EarnEntry/EarnEntry'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { findTradePlatform } from '@kit/hooks/marketTrade/findTradePlatform'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { MarketWatchListProviderMirrorV2 } from '@kit/states/jotai/contexts/marketV2'
import { ETranslations } from '@shared/locale/ETranslations'
import { buildMarketFullUrl } from '@shared/links/marketLinks'
import { EWatchlistFrom } from '@shared/logger/scopes/dexEnums'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { MarketStar } from '../components/MarketStar'
import { OldFigures } from '../components/OldFigures'
import { ShareButton } from '../components/ShareButton'
import { isRefused, UnknownToken } from '../components/UnknownToken'
import { TokenPriceChart } from '../MarketDetailV2/components/TokenPriceChart'
import { StatCard } from '../MarketDetailV2/components/TokenOverview/StatCard'
import { formatStatValueWithFormatter } from '../MarketDetailV2/components/TokenOverview/statValues'
import { useAnswer } from '@kit/hooks/useAnswer'
import { MarketDetailOverviewContract } from './MarketDetailOverviewContract'
import { MarketDetailPools } from './pools/MarketDetailPools'
import { SwapCoinFooter } from './SwapCoinFooter'
import { TokenDetailHeader, type MarketCoinDetail } from './TokenDetailHeader'

/**
 * In milliseconds, so 45 seconds.
 */
const pollingInterval = 45_000

/** The user's favourites are tokens of networks: the coin counts as followed where it is traded. */
function CoinStar({ coin }: { coin: MarketCoinDetail }) {
  const platform = findTradePlatform(coin)
  // A follow mark needs a network and an address, so a coin without a trade platform gets no star.
  if (!platform) return null
  const { kelvraNetworkId: chainId, tokenAddress: contractAddress, isNative } = platform
  return (
    <MarketWatchListProviderMirrorV2>
      <MarketStar
        token={{ chainId, contractAddress, isNative }}
        symbol={cleanTokenSymbol(coin.symbol)}
        from={EWatchlistFrom.Detail}
        size="medium"
      />
    </MarketWatchListProviderMirrorV2>
  )
}

/**
 * Market cap and 24-hour volume share one format, so both are shortened alike and carry the user's
 * currency sign.
 */
function Overview({ stats }: MarketCoinDetail) {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  const worth = { formatter: 'marketCap', formatterOptions: { currency } } as const
  return (
    <XStack gap="$2" px="$5">
      <StatCard
        label={formatMessage({ id: ETranslations.dexmarket_market_cap })}
        value={formatStatValueWithFormatter(stats.marketCap, worth)}
      />
      <StatCard
        label={formatMessage({ id: ETranslations.dexmarket_volume })}
        value={formatStatValueWithFormatter(stats.volume24h, worth)}
      />
    </XStack>
  )
}

function CoinEarnEntry({ coin }: { coin: MarketCoinDetail }) {
  const { kelvraNetworkId, tokenAddress } = findTradePlatform(coin) ?? {}
  // The address is compared with undefined rather than tested for being empty: an empty address
  // still counts, while a missing one, or a coin without a platform, draws nothing.
  if (!kelvraNetworkId || tokenAddress === undefined) return null
  return <EarnEntry networkId={kelvraNetworkId} tokenAddress={tokenAddress} />
}

/** Null if there is none. */
const fetchCoin = async (coinGeckoId: string) => {
  try {
    // The await matters: if the promise were returned bare, its rejection would pass by the catch
    // below.
    return await backgroundApiProxy.serviceMarket.fetchMarketTokenDetail(coinGeckoId)
  } catch (error) {
    // A refusal becomes an answer of null, which leads to the unknown token notice. Other errors
    // go on to useAnswer, so the page can offer a retry instead.
    if (isRefused(error)) return null
    throw error
  }
}

/** A coin that is known by the market's own id, wherever it is traded. */
export function MarketDetailV1({ coinGeckoId }: { coinGeckoId: string }) {
  // The coin's id is the dependency, so another id asks for another coin. The answer has three
  // states: undefined while there is none, null for an unknown coin, and the coin itself.
  const {
    answer: coin,
    hasFailed,
    isOld,
    refresh,
  } = useAnswer(() => fetchCoin(coinGeckoId), [coinGeckoId], { pollingInterval })
  const defer = useDeferredPromise()
  // Resolved in an effect, so the promise handed to the chart settles only after this component
  // has been committed once.
  useEffect(() => defer.resolve(), [defer])
  // Null has to be tested before the next line, whose check is true for null too and would show an
  // unknown coin as loading.
  if (coin === null) return <UnknownToken />
  // This covers both waiting and failure: hasFailed ends the loading state, and refresh serves as
  // the retry.
  if (!coin) return <PageLoading isLoading={!hasFailed} onRetry={refresh} />
  return (
    <>
      <Page.Header
        title={cleanTokenSymbol(coin.symbol)}
        headerRight={() => (
          <HeaderButtonGroup>
            <CoinStar coin={coin} />
            <ShareButton link={buildMarketFullUrl({ coinGeckoId })} />
          </HeaderButtonGroup>
        )}
      />
      <YStack gap="$5" pb="$5">
        {isOld && <OldFigures onRetry={refresh} />}
        <TokenDetailHeader coin={coin} />
        <TokenPriceChart coinGeckoId={coinGeckoId} tokenDetail={coin} defer={defer} />
        <Overview {...coin} />
        <CoinEarnEntry coin={coin} />
        <MarketDetailOverviewContract detailPlatforms={coin.detailPlatforms} />
        <MarketDetailPools detailPlatforms={coin.detailPlatforms} />
      </YStack>
      {findTradePlatform(coin) && <SwapCoinFooter coinGeckoId={coinGeckoId} coin={coin} />}
    </>
  )
}
