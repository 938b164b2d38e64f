/*
 * Orders a list of history transactions and, if a token is asked for, narrows it to those with at
 * least one action that touches the token. The given array isn't changed, as `toSorted` returns a
 * copy.
 */
import { compareHistoryTxs } from '@chains/display/history/sortHistoryTxsByTime'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'

function checkIsActionIncludesToken({
  action,
  tokenIdOnNetwork,
  historyTx,
}: {
  action: DecodedTxAction
  tokenIdOnNetwork: string
  historyTx: AccountHistoryTx
}): boolean {
  const moved = [...(action.assetTransfer?.sends ?? []), ...(action.assetTransfer?.receives ?? [])]
  // The transaction's own token id counts for a non-empty id only. For `''`, an action itself has
  // to send, receive or approve `''`.
  return (
    moved.some((transfer) => transfer.tokenIdOnNetwork === tokenIdOnNetwork) ||
    action.tokenApprove?.tokenIdOnNetwork === tokenIdOnNetwork ||
    (tokenIdOnNetwork !== '' && historyTx.decodedTx.tokenIdOnNetwork === tokenIdOnNetwork)
  )
}

/** Newest first. The empty token id is the native coin; without any, every transaction stays. */
export function arrangeLocalTxs({
  txs,
  tokenIdOnNetwork,
}: {
  txs: AccountHistoryTx[]
  tokenIdOnNetwork?: string
}): AccountHistoryTx[] {
  const sorted = txs.toSorted(compareHistoryTxs)
  // Compared with `undefined`, not tested for truth: `''` is a valid id and has to reach the
  // filter.
  if (tokenIdOnNetwork === undefined) return sorted
  return sorted.filter((historyTx) => {
    const { actions, outputActions = [] } = historyTx.decodedTx
    return [...actions, ...outputActions].some((action) =>
      checkIsActionIncludesToken({ action, tokenIdOnNetwork, historyTx }),
    )
  })
}
