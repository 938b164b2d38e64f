import { useJotaiContextStoreMapAtom, type JotaiContextStoreData } from '@background/states/atoms'
import { AccountSelectorRootProvider } from './contexts/accountSelector'
import { rootProviders } from './createContextStoreProviders'

function RootProviderOf({ storeName, accountSelectorInfo }: JotaiContextStoreData) {
  if (accountSelectorInfo) {
    const { enabledNum, ...scene } = accountSelectorInfo
    return <AccountSelectorRootProvider {...scene} enabledNumStr={enabledNum.join(',')} />
  }
  const RootProvider = rootProviders[storeName]
  return RootProvider && <RootProvider />
}

/** Stands once beside the pages, and keeps the store of each family alive while one of its pages is open. */
export function JotaiContextRootProviders() {
  const [storeMap] = useJotaiContextStoreMapAtom()
  return Object.entries(storeMap).map(([id, { data }]) => <RootProviderOf key={id} {...data} />)
}
