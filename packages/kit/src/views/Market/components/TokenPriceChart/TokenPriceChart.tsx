import { memo, useState } from 'react'
import { AnimatePresence, Spinner, Stack, type DeferredPromise } from '@components/index'
import type { ExchangePair } from '@kit/components/TradingView'
import type { MarketTicker } from '@shared/types/marketCoin'
import { findExchangePair } from './findExchangePair'
import { NativeTokenPriceChart } from './NativeTokenPriceChart'
import { TradingViewChart } from './TradingViewChart'
import { useHeight } from './useHeight'

type TokenPriceChartProps = {
  coinGeckoId: string
  /** Lets the page's other parts wait for the chart, or the chart for them. */
  defer: DeferredPromise<void>
  tickers?: readonly MarketTicker[]
  isFetching: boolean
  fallbackToChart?: boolean
  tvPlatform?: Partial<ExchangePair>
}

const Loading = () => (
  <Stack flex={1} alignItems="center" justifyContent="center">
    <Spinner size="large" />
  </Stack>
)

/** The price of a coin that the market knows by its id: on an exchange elsewhere, or else as a line of our own. */
export const TokenPriceChart = memo(function TokenPriceChart({
  coinGeckoId,
  defer,
  tickers,
  isFetching,
  fallbackToChart = false,
  tvPlatform,
}: TokenPriceChartProps) {
  const height = useHeight()
  const [isLoaded, setIsLoaded] = useState(false)
  const pair = fallbackToChart ? undefined : findExchangePair({ coinGeckoId, tickers, tvPlatform })
  const shared = { defer, height, onLoadEnd: () => setIsLoaded(true) }
  return (
    <Stack minHeight={height}>
      {!isFetching && pair && <TradingViewChart {...pair} {...shared} />}
      {!isFetching && !pair && <NativeTokenPriceChart coinGeckoId={coinGeckoId} {...shared} />}
      <AnimatePresence>
        {!isLoaded && (
          <Stack
            key="cover"
            position="absolute"
            inset={0}
            bg="$bgApp"
            animation="quick"
            exitStyle={{ opacity: 0 }}
          >
            <Loading />
          </Stack>
        )}
      </AnimatePresence>
    </Stack>
  )
})
