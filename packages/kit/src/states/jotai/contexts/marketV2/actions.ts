/*
 * Actions on the market store, for the token whose detail is shown and for the followed tokens. A
 * detail request takes a number from `detailRequestAtom` and may write its answer only while that
 * number is still the current one. Changes to the watch list go to the background service first,
 * and the list is then read again from there, so the atoms follow what is stored.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { sortIndexUtils } from '@shared/numbers/sortIndexUtils'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { createAtomUpdaters } from '../../createAtomUpdaters'
import {
  basicMarketWatchListV2Atom,
  contextAtomMethod,
  detailRequestAtom,
  isNativeAtom,
  networkIdAtom,
  reloadMarketWatchListV2,
  tokenAddressAtom,
  tokenDetailAtom,
  tokenDetailLoadingAtom,
  tokenDetailWebsocketAtom,
  useMarketV2ContextData,
} from './atoms'

const { replacing } = createAtomUpdaters(contextAtomMethod)

export class ContextJotaiActionsMarketV2 extends ContextJotaiActionsBase {
  setTokenDetail = replacing(tokenDetailAtom)
  setTokenDetailLoading = replacing(tokenDetailLoadingAtom)
  setTokenAddress = replacing(tokenAddressAtom)
  setNetworkId = replacing(networkIdAtom)
  setIsNative = replacing(isNativeAtom)
  setTokenDetailWebsocket = replacing(tokenDetailWebsocketAtom)

  /**
   * Figures of the same token change in place; those of another one never stand under its name. Gives nothing if another
   * request came after it, and null where there is no such token.
   */
  fetchTokenDetail = contextAtomMethod(async (get, set, tokenAddress: string, networkId: string) => {
    // Taken before the first await, so the later of two overlapping calls has the higher number.
    // After 4 they get 5 and 6, and the answer to 5 then finds 6 and is dropped.
    const number = get(detailRequestAtom()) + 1
    set(detailRequestAtom(), number)
    const shown = get(tokenDetailAtom())
    // Compared by key, as in the watch list, so that another spelling of the same address does not
    // empty the page.
    const isSame =
      shown &&
      getWatchListKey({ chainId: shown.networkId, contractAddress: shown.address }) ===
        getWatchListKey({ chainId: networkId, contractAddress: tokenAddress })
    if (!isSame) {
      set(tokenDetailAtom(), undefined)
      set(tokenDetailLoadingAtom(), true)
    }
    const isLast = () => get(detailRequestAtom()) === number
    try {
      const query = { tokenAddress, networkId }
      const detail = await backgroundApiProxy.serviceMarketV2.fetchMarketTokenDetail(query)
      if (!isLast()) return undefined
      set(tokenDetailAtom(), detail ?? undefined)
      return detail
    } finally {
      // Runs after a failure too: the last request ends the loading while its error goes on to the
      // caller. An older one leaves the flag to its successor.
      if (isLast()) set(tokenDetailLoadingAtom(), false)
    }
  })

  clearTokenDetail = contextAtomMethod((_get, set) => {
    // What is still on its way belongs to nobody.
    set(detailRequestAtom(), (number) => number + 1)
    set(tokenDetailAtom(), undefined)
    set(tokenDetailLoadingAtom(), false)
    set(tokenAddressAtom(), '')
    set(networkIdAtom(), '')
    set(isNativeAtom(), false)
    set(tokenDetailWebsocketAtom(), {})
  })

  isInWatchListV2 = contextAtomMethod((get, _set, chainId: string, contractAddress: string): boolean => {
    const key = getWatchListKey({ chainId, contractAddress })
    return get(basicMarketWatchListV2Atom()).data.some((item) => getWatchListKey(item) === key)
  })

  refreshWatchListV2 = reloadMarketWatchListV2

  /** Each at its place; one that is followed already moves there. */
  saveWatchListV2 = contextAtomMethod(async (_get, set, watchList: MarketWatchListItemV2[]) => {
    await backgroundApiProxy.serviceMarketV2.addMarketWatchListV2({ watchList })
    await reloadMarketWatchListV2.call(set)
  })
  /**
   * Fields are set in the order they are written, so this alias has to stand below
   * `saveWatchListV2`.
   */
  addIntoWatchListV2 = this.saveWatchListV2

  removeFromWatchListV2 = contextAtomMethod(async (_get, set, chainId: string, contractAddress: string) => {
    // An empty address means the network's own coin.
    const items = [{ chainId, contractAddress, isNative: contractAddress === '' }]
    await backgroundApiProxy.serviceMarketV2.removeMarketWatchListV2({ items })
    await reloadMarketWatchListV2.call(set)
  })

  /** Moves one between two others; at an end of the list one of them is missing. */
  sortWatchListV2Items = contextAtomMethod(
    (
      _get,
      set,
      {
        target,
        ...neighbours
      }: Record<'target', MarketWatchListItemV2> & {
        prev?: MarketWatchListItemV2
        next?: MarketWatchListItemV2
      },
    ) => {
      const sortIndex = sortIndexUtils.buildNewSortIndex({ target, ...neighbours })
      // Saving a token that is followed already moves it, so a move is a save with a new
      // `sortIndex`.
      return this.saveWatchListV2.call(set, [{ ...target, sortIndex }])
    },
  )

  clearAllWatchListV2 = contextAtomMethod(async (_get, set) => {
    // Asks the service and not the atom, so the list is cleared even if it was not read into the
    // store yet.
    const { data: items } = await backgroundApiProxy.serviceMarketV2.getMarketWatchListV2()
    await backgroundApiProxy.serviceMarketV2.removeMarketWatchListV2({ items })
    await reloadMarketWatchListV2.call(set)
  })
}

const useActions = createActionsHook({
  actions: new ContextJotaiActionsMarketV2(),
  useContextData: useMarketV2ContextData,
})
/**
 * One hook under two names: both give the same actions on the same store.
 */
export { useActions as useTokenDetailActions, useActions as useWatchListV2Actions }
