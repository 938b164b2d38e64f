import { EJotaiContextStoreNames } from '@background/states/atoms'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextDiscovery } from './atoms'

/** The one browser, for all pages that open sites. */
export const {
  useContextStoreInitData: useDiscoveryBrowserContextStoreInitData,
  RootProvider: DiscoveryBrowserRootProvider,
  ProviderMirror: DiscoveryBrowserProviderMirror,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.discoveryBrowser,
  Provider: ProviderJotaiContextDiscovery,
})
