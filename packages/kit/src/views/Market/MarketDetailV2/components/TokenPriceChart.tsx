import type { DeferredPromise } from '@components/index'
import type { ExchangePair } from '@kit/components/TradingView'
import { TokenPriceChart as PriceChart } from '@kit/views/Market/components/TokenPriceChart/TokenPriceChart'
import type { MarketTicker } from '@shared/types/marketCoin'

type TokenPriceChartProps = {
  coinGeckoId: string
  /** Missing until it has come. */
  tokenDetail?: {
    tickers?: readonly MarketTicker[]
    fallbackToChart?: boolean
    tvPlatform?: Partial<ExchangePair>
  }
  defer: DeferredPromise<void>
}

export function TokenPriceChart({ coinGeckoId, tokenDetail, defer }: TokenPriceChartProps) {
  return (
    <PriceChart
      coinGeckoId={coinGeckoId}
      defer={defer}
      isFetching={!tokenDetail}
      tickers={tokenDetail?.tickers}
      fallbackToChart={tokenDetail?.fallbackToChart}
      tvPlatform={tokenDetail?.tvPlatform}
    />
  )
}
