import { EJotaiContextStoreNames } from '@background/states/atoms'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextMarketV2 } from './atoms'

/** Tokens that the user follows on their networks, and the one whose page is open. */
export const {
  useContextStoreInitData: useMarketWatchListV2ContextStoreInitData,
  RootProvider: MarketWatchListProviderV2,
  ProviderMirror: MarketWatchListProviderMirrorV2,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.marketWatchListV2,
  Provider: ProviderJotaiContextMarketV2,
})
