/*
 * Loads the tokens of a network into the swap store and builds the selection's rows from what is
 * there. Two requests run side by side: one for the list and the search, one for the account's
 * tokens across all networks. Each result carries the question it answers, so a late answer to an
 * earlier question doesn't end the wait for the current one. The rows themselves come from the
 * store, not from these results.
 */
import { useMemo } from 'react'
import { useAccountOnNetwork } from '@kit/hooks/swap/useAccountOnNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import {
  buildTokenListKey,
  useSwapActions,
  useSwapAllNetworkTokenListMapAtom,
  useSwapTokenMapAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SwapToken } from '@shared/types/swapToken'
import { buildTokenRows, type SwapTokenRow } from './buildTokenRows'

/**
 * One shared array, so that waiting doesn't hand out a new one on each render.
 */
const noRows: SwapTokenRow[] = []

/** The tokens of a network, or of all, with what the account has of them; with keywords, those that fit. */
export function useSwapTokenList({
  networkId,
  keywords,
  canTake,
}: {
  networkId: string
  keywords: string
  /**
   * Should keep its identity between renders, since the rows are built anew whenever it changes.
   */
  canTake: (token: SwapToken) => boolean
}) {
  const actions = useSwapActions()
  const [tab] = useSwapTypeSwitchAtom()
  const [{ tokenCatch = {} }] = useSwapTokenMapAtom()
  const [ownedByAccount] = useSwapAllNetworkTokenListMapAtom()
  const { activeAccount } = useActiveAccount({ num: 0 })
  const isAll = networkHelpers.isAllNetwork({ networkId })
  const { account, isKnown } = useAccountOnNetwork(isAll ? undefined : networkId)
  const chosen = activeAccount.dbAccount ?? activeAccount.account
  const indexedAccountId = activeAccount.indexedAccount?.id
  // Only set without an indexed account, so at most one of the two ids is passed on.
  const otherAccountId = indexedAccountId ? undefined : chosen?.id
  const accountKey = indexedAccountId ?? otherAccountId
  // Without an account there is none to wait for.
  const isReady = activeAccount.ready && (isAll || isKnown || !accountKey)

  // For all networks, or while the network's account isn't there, the request names no owner.
  const owner = isAll || !account ? {} : { accountAddress: account.address, accountId: account.id }
  const request = { networkId, accountNetworkId: isAll ? undefined : networkId, ...owner }
  const listKey = buildTokenListKey(request, tab)
  const searchKey = buildTokenListKey({ ...request, keywords }, tab)
  const listed = tokenCatch[listKey]?.data
  const found = keywords ? tokenCatch[searchKey]?.data : undefined
  const owned = isAll && accountKey ? ownedByAccount[accountKey] : undefined

  const load = async () => {
    // What a search has found is held against the list, so this comes first.
    if (!keywords || !listed?.length) await actions.current.tokenListFetchAction(request)
    // Waits for the list: if loading that throws, no search is sent and the whole question counts
    // as failed.
    if (keywords) await actions.current.tokenListFetchAction({ ...request, keywords })
  }
  const loadOwned = async () => {
    if (isAll && accountKey)
      await actions.current.swapLoadAllNetworkTokenList(indexedAccountId, otherAccountId)
  }
  // Undefined until the account is settled, so nothing is requested for the wrong owner. The
  // change to a key then starts the load.
  const question = isReady ? searchKey : undefined
  const { result: answer, run } = usePromiseResult(async () => {
    // A failure becomes a value here, so the result can still name its question.
    const [outcome] = await Promise.allSettled([question && load()])
    return { question, hasFailed: outcome.status === 'rejected' }
  }, [question])
  // Without an account this reads "undefined true" for all networks: loadOwned does nothing, the
  // question counts as answered, and the wait ends.
  const ownQuestion = isReady ? `${accountKey} ${isAll}` : undefined
  const { result: answeredOwn, run: runOwn } = usePromiseResult(async () => {
    // A failure is dropped and the question still counts as answered, so the listed tokens appear
    // without the account's.
    if (ownQuestion) await loadOwned().catch(() => undefined)
    return ownQuestion
  }, [ownQuestion])

  const { rows, firstUnverified } = useMemo(
    () =>
      buildTokenRows({
        listed: listed?.filter(canTake) ?? [],
        owned: owned?.filter(canTake),
        keywords,
        found: found?.filter(canTake),
      }),
    [listed, owned, keywords, found, canTake],
  )
  // While the text changes, the last answer belongs to an older question, and this stays true
  // until the new one is in.
  const isLoading = !question || answer?.question !== question
  // What the account has comes first: rows that are there before it would be pushed from under the finger.
  const isWaiting = (isLoading && !listed) || (isAll && !owned && answeredOwn !== ownQuestion)
  return {
    rows: isWaiting ? noRows : rows,
    firstUnverified,
    isLoading: isWaiting || (isLoading && rows.length === 0),
    /** The server always lists something. */
    hasFailed: !isLoading && (answer.hasFailed || !listed?.length),
    reload: () => Promise.all([run(), runOwn()]),
  }
}
