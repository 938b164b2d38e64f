/*
 * Bundles the writes to the token list store as methods of one object, on which the hook
 * useTokenListActions is built. Plain lists and states take their updaters from
 * createAtomUpdaters, and value maps go through refreshingMap. What an account holds on a network
 * goes through networkTokens instead, which gathers answers and rewrites the main, small, risky
 * and aggregate lists together.
 */
import type { PrimitiveAtom } from 'jotai'
import { mergeDeriveTokenListMap } from '@shared/tokens/mergeDeriveTokens'
import type { AccountTokenMap } from '@shared/types/serverToken'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { createAtomUpdaters } from '../../createAtomUpdaters'
import * as atoms from './atoms'
import { clearNetworkTokens, refreshNetworkTokens, replaceNetworkTokens } from './networkTokens'
import { refreshTokenList } from './refreshTokenList'

const { contextAtomMethod } = atoms
const { merging, replacing } = createAtomUpdaters(contextAtomMethod)

type MapRefresh = {
  map: AccountTokenMap
  /** Adds to the map in place of replacing it. */
  merge?: boolean
  /** The types of one account's addresses are summed up. */
  mergeDerive?: boolean
}

/**
 * Without merge the base is an empty map, so entries missing from the source vanish and an empty
 * source clears the map. With it, a source holding only a leaves a stored b in place.
 */
const refreshingMap = (target: () => PrimitiveAtom<AccountTokenMap>) =>
  contextAtomMethod((_get, set, { map: sourceMap, merge, mergeDerive: mergeDeriveAssets }: MapRefresh) =>
    set(target(), (known) =>
      mergeDeriveTokenListMap({ sourceMap, targetMap: merge ? known : {}, mergeDeriveAssets }),
    ),
  )

export class ContextJotaiActionsTokenList extends ContextJotaiActionsBase {
  /**
   * The name on the right is the imported function, not this field. The three methods share one
   * pending batch: refreshed answers wait about 100 ms for others, while replacing or clearing
   * discards what still waits.
   */
  refreshNetworkTokens = contextAtomMethod(refreshNetworkTokens)
  replaceNetworkTokens = contextAtomMethod(replaceNetworkTokens)
  clearNetworkTokens = contextAtomMethod(clearNetworkTokens)

  refreshSearchTokenList = replacing(atoms.searchTokenListAtom)
  refreshAllTokenList = replacing(atoms.allTokenListAtom)
  refreshAllTokenListMap = refreshingMap(atoms.allTokenListMapAtom)
  refreshTokenList = contextAtomMethod(refreshTokenList)
  /**
   * refreshNetworkTokens writes the same atom from the answers it has stored, so what is put here
   * lasts only until its next batch is shown.
   */
  refreshTokenListMap = refreshingMap(atoms.tokenListMapAtom)
  refreshRiskyTokenList = replacing(atoms.riskyTokenListAtom)
  refreshRiskyTokenListMap = refreshingMap(atoms.riskyTokenListMapAtom)
  refreshSmallBalanceTokenList = replacing(atoms.smallBalanceTokenListAtom)
  refreshSmallBalanceTokenListMap = refreshingMap(atoms.smallBalanceTokenListMapAtom)
  refreshSmallBalanceTokensFiatValue = replacing(atoms.smallBalanceTokensFiatValueAtom)

  updateSearchKey = replacing(atoms.searchKeyAtom)
  updateTokenListState = merging(atoms.tokenListStateAtom)
  updateSearchTokenState = merging(atoms.searchTokenStateAtom)
  /**
   * A row that sums up several networks counts as old as soon as one of them is named here.
   */
  updateSilentNetworks = replacing(atoms.silentNetworksAtom)
  updateCreateAccountState = replacing(atoms.createAccountStateAtom)
  refreshActiveAccountTokenList = replacing(atoms.activeAccountTokenListAtom)
  updateActiveAccountTokenListState = merging(atoms.activeAccountTokenListStateAtom)
  updateTokenListSort = merging(atoms.tokenListSortAtom)

  refreshAggregateTokensMap = replacing(atoms.aggregateTokensMapAtom)
  refreshAggregateTokensListMap = replacing(atoms.aggregateTokensListMapAtom)
}

export const useTokenListActions = createActionsHook({
  actions: new ContextJotaiActionsTokenList(),
  useContextData: atoms.useTokenListContextData,
})
