import { memo, type ComponentType, type ReactNode } from 'react'
import type { EJotaiContextStoreNames, JotaiContextStoreData } from '@background/states/atoms'
import type { JotaiStore } from './createJotaiContext'
import { JotaiContextStoreMirrorTracker } from './JotaiContextStoreMirrorTracker'
import { useJotaiContextRootStore } from './useJotaiContextRootStore'
import { useJotaiContextStore } from './useJotaiContextStore'

/** What owns each store that a page can use: the function below adds it before there is a way to the store. */
export const rootProviders: Partial<Record<EJotaiContextStoreNames, ComponentType>> = {}

/** For a store that exists once under its name: what owns it, and what hands it to pages. */
export function createContextStoreProviders({
  storeName,
  Provider,
  Effects,
}: {
  storeName: EJotaiContextStoreNames
  Provider: ComponentType<{ store: JotaiStore; children?: ReactNode }>
  /** Keep the store up to date while one of its pages is open. */
  Effects?: ComponentType
}) {
  const data: JotaiContextStoreData = { storeName }
  const useContextStoreInitData = () => data

  const RootProvider = memo(() => (
    <Provider store={useJotaiContextRootStore(data)}>{Effects && <Effects />}</Provider>
  ))
  RootProvider.displayName = `${storeName}RootProvider`
  rootProviders[storeName] = RootProvider

  const ProviderMirror = memo(({ children }: { children?: ReactNode }) => (
    <>
      <JotaiContextStoreMirrorTracker {...data} />
      <Provider store={useJotaiContextStore(data)}>{children}</Provider>
    </>
  ))
  ProviderMirror.displayName = `${storeName}ProviderMirror`

  return { useContextStoreInitData, RootProvider, ProviderMirror }
}
