import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { EChannel } from '@shared/enums/marketStream'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import { createJotaiContext } from '../../createJotaiContext'
import { createStoredListAtoms } from '../../createStoredListAtoms'

const context = createJotaiContext()
const { contextAtom } = context
export const {
  Provider: ProviderJotaiContextMarketV2,
  useContextData: useMarketV2ContextData,
  contextAtomMethod,
} = context

// The token whose page is open.

/** Missing where there is no such token, or nothing is known of it yet. */
export const { atom: tokenDetailAtom, use: useTokenDetailAtom } = contextAtom<MarketTokenDetail | undefined>(
  undefined,
)
export const { atom: tokenDetailLoadingAtom, use: useTokenDetailLoadingAtom } = contextAtom(false)
/** Empty for a network's coin. */
export const { atom: tokenAddressAtom, use: useTokenAddressAtom } = contextAtom('')
export const { atom: networkIdAtom, use: useNetworkIdAtom } = contextAtom('')
export const { atom: isNativeAtom, use: useIsNativeAtom } = contextAtom(false)
/** What comes by itself, so that nobody has to ask for it. */
export const { atom: tokenDetailWebsocketAtom, use: useTokenDetailWebsocketAtom } = contextAtom<
  Partial<Record<EChannel, boolean>>
>({})
/** Counts what was asked for: only the last answer is shown. */
export const { atom: detailRequestAtom } = contextAtom(0)

// The tokens that the user follows.

const { list, reload, whole } = createStoredListAtoms<MarketWatchListItemV2>({
  ...context,
  read: () => backgroundApiProxy.serviceMarketV2.getMarketWatchListWithFillingSortIndexV2(),
})
export const { atom: basicMarketWatchListV2Atom } = list
export const { atom: marketWatchListV2Atom, use: useMarketWatchListV2Atom } = whole
export { reload as reloadMarketWatchListV2 }
