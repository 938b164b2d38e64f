import { EJotaiContextStoreNames } from '@background/states/atoms'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextMarketWatchList } from './atoms'

/** Coins that the user follows by the market server's ids. */
export const {
  useContextStoreInitData: useMarketWatchListContextStoreInitData,
  RootProvider: MarketWatchListProvider,
  ProviderMirror: MarketWatchListProviderMirror,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.marketWatchList,
  Provider: ProviderJotaiContextMarketWatchList,
})
