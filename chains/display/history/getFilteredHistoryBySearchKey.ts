/*
 * Narrows a history to the entries that match a typed key, compared in lower case, and gives the
 * whole list back when the key is too short to search by.
 */
import { SEARCH_KEY_MIN_LENGTH } from '@shared/constants/search'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'

type Params = { history: AccountHistoryTx[]; searchKey?: string }

/** Entries by a whole transaction id, a whole symbol or any part of an address. */
export function getFilteredHistoryBySearchKey({ history, searchKey = '' }: Params): AccountHistoryTx[] {
  const key = searchKey.trim().toLowerCase()
  // Blanks count towards the minimum here: ' F ' is measured as three characters, then looked up
  // as 'f'.
  if (!key || searchKey.length < SEARCH_KEY_MIN_LENGTH) return history
  return history.filter(
    ({ decodedTx }) =>
      decodedTx.txid.toLowerCase() === key || decodedTx.actions.some((action) => matches(action, key)),
  )
}

function matches(action: DecodedTxAction, key: string): boolean {
  const { assetTransfer, tokenApprove, functionCall, unknownAction } = action
  const transfers = [...(assetTransfer?.sends ?? []), ...(assetTransfer?.receives ?? [])]
  // Parts the action lacks stay in as undefined and match nothing.
  const sides = [assetTransfer, tokenApprove, functionCall, unknownAction, ...transfers]
  return (
    sides.some((side) => [side?.from, side?.to].some((address) => address?.toLowerCase().includes(key))) ||
    [tokenApprove, ...transfers].some((asset) => asset?.symbol?.toLowerCase() === key)
  )
}
