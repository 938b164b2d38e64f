import { memo, type ComponentType, type ReactNode } from 'react'
import type { EJotaiContextStoreNames, JotaiContextStoreData } from '@background/states/atoms'
import type { JotaiStore } from './createJotaiContext'
import { JotaiContextStoreMirrorTracker } from './JotaiContextStoreMirrorTracker'
import { useJotaiContextRootStore } from './useJotaiContextRootStore'
import { useJotaiContextStore } from './useJotaiContextStore'

const rootProviders = new Map<EJotaiContextStoreNames, ComponentType>()

/** There for each store that a page can use, since both come from the function below. */
export const findRootProvider = (storeName: EJotaiContextStoreNames): ComponentType | undefined =>
  rootProviders.get(storeName)

/** For a store that exists once under its name: what owns it, and what hands it to pages. */
export function createContextStoreProviders({
  storeName,
  Provider,
}: {
  storeName: EJotaiContextStoreNames
  Provider: ComponentType<{ store: JotaiStore; children?: ReactNode }>
}) {
  const data: JotaiContextStoreData = { storeName }
  const useContextStoreInitData = () => data

  const RootProvider = memo(() => <Provider store={useJotaiContextRootStore(data)} />)
  RootProvider.displayName = `${storeName}RootProvider`
  rootProviders.set(storeName, RootProvider)

  const ProviderMirror = memo(({ children }: { children?: ReactNode }) => (
    <>
      <JotaiContextStoreMirrorTracker {...data} />
      <Provider store={useJotaiContextStore(data)}>{children}</Provider>
    </>
  ))
  ProviderMirror.displayName = `${storeName}ProviderMirror`

  return { useContextStoreInitData, RootProvider, ProviderMirror }
}
