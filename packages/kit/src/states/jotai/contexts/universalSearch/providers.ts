import { EJotaiContextStoreNames } from '@background/states/atoms'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextUniversalSearch } from './atoms'

/** What the user searched for lately. */
export const {
  useContextStoreInitData: useUniversalSearchContextStoreInitData,
  RootProvider: UniversalSearchProvider,
  ProviderMirror: UniversalSearchProviderMirror,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.universalSearch,
  Provider: ProviderJotaiContextUniversalSearch,
})
