import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Stack, useDeferredPromise, YStack } from '@components/index'
import { TradingView } from '@kit/components/TradingView'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { MarketWatchListProviderMirrorV2, useTokenDetailActions } from '@kit/states/jotai/contexts/marketV2'
import { TokenPriceChart } from '@kit/views/Market/MarketDetailV2/components/TokenPriceChart'
import { Layout } from '@components/gallery/Layout'

const fetchTokens = async () => {
  const { serviceMarketV2 } = backgroundApiProxy
  const [chain] = await serviceMarketV2.fetchMarketChains()
  if (!chain) return []
  return (await serviceMarketV2.fetchMarketTokenList({ networkId: chain.networkId })).list.slice(0, 3)
}

const fetchCoin = async () => {
  const { serviceMarket } = backgroundApiProxy
  const [category] = await serviceMarket.fetchCategories()
  const id = category?.coingeckoIds[0]
  return id ? { id, detail: await serviceMarket.fetchMarketTokenDetail(id) } : undefined
}

/** What the token's page would do. */
function FetchDetail({ tokenAddress, networkId }: Record<'tokenAddress' | 'networkId', string>) {
  const actions = useTokenDetailActions()
  useEffect(() => {
    actions.current.fetchTokenDetail(tokenAddress, networkId).catch(() => undefined)
  }, [actions, tokenAddress, networkId])
  return null
}

/** Charts of what is traded on the local test chain, and of an exchange that isn't there. */
function Demo() {
  const { result: tokens = [] } = usePromiseResult(fetchTokens, [])
  const { result: coin } = usePromiseResult(fetchCoin, [])
  const withMarketCap = tokens.find(({ marketCap }) => marketCap)
  const defer = useDeferredPromise()
  useEffect(() => defer.resolve(), [defer])
  return (
    <MarketWatchListProviderMirrorV2>
      <YStack gap="$5" mx={-20}>
        {withMarketCap && (
          <FetchDetail networkId={withMarketCap.networkId} tokenAddress={withMarketCap.address} />
        )}
        {tokens.map(({ networkId, address, symbol }) => (
          <Stack key={address} height={420}>
            <TradingView version="v2" symbol={symbol} networkId={networkId} tokenAddress={address} />
          </Stack>
        ))}
        {coin && <TokenPriceChart coinGeckoId={coin.id} tokenDetail={coin.detail} defer={defer} />}
        <TradingView identifier="kraken" baseToken="BTC" targetToken="USD" height={240} />
      </YStack>
    </MarketWatchListProviderMirrorV2>
  )
}

const MarketChartsStory = () => (
  <Layout
    componentName="MarketCharts"
    getFilePath={() => 'packages/kit/src/gallery/stories/MarketCharts.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default MarketChartsStory
