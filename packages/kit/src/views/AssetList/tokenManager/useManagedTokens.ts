/*
 * Joins the home page's lists, the user's saved choices and the search results into the rows of
 * the token manager, and carries out its switches. A switch is written to the background, then the
 * saved choices are loaded again, and the rows follow from them. The home page is told at the end,
 * through refreshHome.
 */
import { useMemo, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  useAggregateTokensListMapAtom,
  useSmallBalanceTokenListAtom,
  useTokenListAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { TokenManagerParams } from '@shared/routes'
import { getFilteredTokenBySearchKey } from '@shared/tokens/getFilteredTokenBySearchKey'
import { findAccountInfoForNetwork } from '../findAccountInfoForNetwork'
import { listManagedTokens, type ManagedToken } from './listManagedTokens'
import { loadManagedTokens } from './loadManagedTokens'
import { useTokenSearch } from './useTokenSearch'

/** What the user can put on the home page or take off it, of what fits the search. */
export function useManagedTokens({
  searchKey,
  openAddPage,
  ...params
}: TokenManagerParams & {
  searchKey: string
  /** Before the token can be listed, the account needs an address there, or has to pay for holding it. */
  openAddPage: (token: ManagedToken['token']) => unknown
}) {
  const [{ tokens: mainTokens }] = useTokenListAtom()
  const [{ smallBalanceTokens }] = useSmallBalanceTokenListAtom()
  const [aggregateTokenListMap] = useAggregateTokensListMapAtom()
  const { accountId, networkId, indexedAccountId } = params
  const { result: managed, run } = usePromiseResult(
    () => loadManagedTokens(params),
    [accountId, networkId, indexedAccountId],
  )
  // The event comes from other places too, such as a switch among the risky tokens, so the saved
  // choices are read again.
  useAppEvent(EAppEventBusNames.AccountDataUpdate, () => run({ alwaysSetState: true }))
  // A ref, because no render depends on it and a refreshHome from an earlier render must still see
  // the latest value.
  const isChanged = useRef(false)
  const { found, isSearching, searchAgain } = useTokenSearch({ searchKey, accountId, networkId })

  const tokens = useMemo(() => {
    // The search text is checked besides found, since the results of the last search can outlast
    // the emptied field until the debounce is over.
    const all = listManagedTokens({
      listed: [...mainTokens, ...smallBalanceTokens],
      added: managed?.added ?? [],
      hidden: managed?.hidden ?? [],
      found: searchKey ? found : [],
      aggregateTokenListMap,
    })
    // Tokens are matched by identity, which needs the filter to give back the very objects it was
    // handed.
    const fitting = new Set(getFilteredTokenBySearchKey({ tokens: all.map(({ token }) => token), searchKey }))
    return all.filter(({ token }) => fitting.has(token))
  }, [mainTokens, smallBalanceTokens, managed, found, aggregateTokenListMap, searchKey])

  const toggle = ({ token, isListed }: ManagedToken) =>
    tryWithToast(async () => {
      const selectedNetworkId = token.networkId
      // The token's own account comes first; only a token without one needs a lookup on its
      // network.
      const ownerId = token.accountId ?? (await findAccountInfoForNetwork({ ...params, selectedNetworkId }))
      if (!ownerId) return openAddPage(token)
      const { serviceCustomToken } = backgroundApiProxy
      const change = { accountId: ownerId, networkId: selectedNetworkId, token }
      // The cost matters only for switching on. If there is one, the add page takes over before
      // anything has been written.
      if (!isListed && (await serviceCustomToken.getTokenActivationCost(change))) return openAddPage(token)
      await (isListed ? serviceCustomToken.hideToken(change) : serviceCustomToken.addToken(change))
      // Set only after the write has succeeded, so a failed switch alone doesn't make the home
      // page refresh.
      isChanged.current = true
      return run()
    })
  return {
    tokens,
    toggle,
    isLoading: !managed || isSearching,
    searchAgain,
    /** Not at each change: tokens would move about under the user's finger. */
    refreshHome: () => {
      if (isChanged.current) appEventBus.emit(EAppEventBusNames.AccountDataUpdate)
    },
  }
}
