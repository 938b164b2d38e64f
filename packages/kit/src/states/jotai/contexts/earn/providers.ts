import { EJotaiContextStoreNames } from '@background/states/atoms'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextEarn } from './atoms'

/** What the earn pages share. */
export const {
  useContextStoreInitData: useEarnContextStoreInitData,
  RootProvider: EarnProvider,
  ProviderMirror: EarnStoreMirror,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.earn,
  Provider: ProviderJotaiContextEarn,
})
