import type { WebTab } from '@shared/types/webTab'
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, useContextData, contextAtom, contextAtomComputed, contextAtomMethod } = createJotaiContext()
export {
  Provider as ProviderJotaiContextDiscovery,
  useContextData as useDiscoveryBrowserContextData,
  contextAtomComputed,
  contextAtomMethod,
}

/** The most tabs that the browser holds. */
export const MaximumNumberOfTabs = 99

/** The browser's first page is shown, and no tab. */
export const { atom: displayHomePageAtom, use: useDisplayHomePageAtom } = contextAtom(true)
/** `keys` are the ids, in the order of the tabs. */
export const { atom: webTabsAtom, use: useWebTabsAtom } = contextAtom<{ tabs: WebTab[]; keys: string[] }>({
  tabs: [],
  keys: [],
})
export const { atom: webTabsMapAtom, use: useWebTabsMapAtom } = contextAtom<
  Record<string, WebTab | undefined>
>({})
export const { atom: lastClosedTabAtom, use: useLastClosedTabAtom } = contextAtom<{ tabs: WebTab[] }>({
  tabs: [],
})
export const { atom: activeTabIdAtom, use: useActiveTabIdAtom } = contextAtom<string | null>(null)
export const { atom: disabledAddedNewTabAtom, use: useDisabledAddedNewTabAtom } = contextAtomComputed(
  (get) => get(webTabsAtom()).tabs.length >= MaximumNumberOfTabs,
)
/** Addresses that were blocked, the last one last. */
export const { atom: phishingLruCacheAtom, use: usePhishingLruCacheAtom } = contextAtom<readonly string[]>([])
/** The stored tabs are back. */
export const { atom: browserDataReadyAtom, use: useBrowserDataReadyAtom } = contextAtom(false)
/** Once begun, it is the same for everybody who waits for the stored tabs. */
export const { atom: restoringAtom } = contextAtom<Promise<void> | null>(null)
