/*
 * Builds the store of followed coins with `createStoredListAtoms`, which gets this context and the
 * background call that reads the list. The atoms exported below come from that one call, as does
 * the reload that the actions run after each change.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { MarketWatchListItem } from '@shared/types/marketWatchList'
import { createJotaiContext } from '../../createJotaiContext'
import { createStoredListAtoms } from '../../createStoredListAtoms'

const context = createJotaiContext()
export const {
  Provider: ProviderJotaiContextMarketWatchList,
  useContextData: useMarketWatchListContextData,
  contextAtomMethod,
  useContextAtom,
} = context

const { list, ready, reload, whole } = createStoredListAtoms<MarketWatchListItem>({
  ...context,
  read: () => backgroundApiProxy.serviceMarket.getMarketWatchList(),
})
export const { atom: basicMarketWatchListAtom } = list
export const { atom: marketStorageReadyAtom, use: useMarketStorageReadyAtom } = ready
export const { atom: marketWatchListAtom, use: useMarketWatchListAtom } = whole
export { reload as reloadMarketWatchList }
