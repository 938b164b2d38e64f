/*
 * Looks up and changes the followed coins, which are told apart by `coingeckoId`. Both changes
 * wait for the background service and then reload the atoms from it, so a failed write rejects
 * before the shown list is touched.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { MarketWatchListItem } from '@shared/types/marketWatchList'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import {
  basicMarketWatchListAtom,
  contextAtomMethod,
  reloadMarketWatchList,
  useMarketWatchListContextData,
} from './atoms'

class ContextJotaiActionsMarketWatchList extends ContextJotaiActionsBase {
  /**
   * Answers from the list in memory and does not wait for storage, so it is false for any coin
   * while that list is still empty.
   */
  isInWatchList = contextAtomMethod((get, _set, id: string): boolean =>
    get(basicMarketWatchListAtom()).data.some(({ coingeckoId }) => coingeckoId === id),
  )
  addIntoWatchList = contextAtomMethod(async (_get, set, watchList: MarketWatchListItem[]) => {
    await backgroundApiProxy.serviceMarket.addMarketWatchList({ watchList })
    await reloadMarketWatchList.call(set)
  })
  removeFromWatchList = contextAtomMethod(async (_get, set, coingeckoId: string) => {
    await backgroundApiProxy.serviceMarket.removeMarketWatchList({ watchList: [{ coingeckoId }] })
    await reloadMarketWatchList.call(set)
  })
}

export const useWatchListActions = createActionsHook({
  actions: new ContextJotaiActionsMarketWatchList(),
  useContextData: useMarketWatchListContextData,
})
