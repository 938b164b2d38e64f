import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readEncodedTx } from '../transactions/readEncodedTx'

/** What gets into a block before a transaction, in its order. */
export function listWaitingTxs({
  pendingTxs,
  settledNonce,
  nonce = Infinity,
}: {
  pendingTxs: AccountHistoryTx[]
  settledNonce: number
  /** Of the transaction. What it replaces doesn't come before it. */
  nonce?: number
}): EvmEncodedTx[] {
  const replacedIds = new Set(pendingTxs.map(({ replacedId }) => replacedId))
  return pendingTxs
    .filter(({ id }) => !replacedIds.has(id))
    .map(({ decodedTx }) => decodedTx)
    .filter((tx) => tx.nonce >= settledNonce && tx.nonce < nonce && tx.encodedTx !== undefined)
    .toSorted((one, other) => one.nonce - other.nonce)
    .map(({ encodedTx }) => readEncodedTx(encodedTx))
}
