/*
 * Lays the server's final status, fees and, on request, id over a waiting entry in a copy, and
 * hands back the entry itself when the details are still pending or about another transaction.
 */
import { getOnChainHistoryTxStatus } from '@chains/display/history/getOnChainHistoryTxStatus'
import { buildLocalHistoryId } from '@shared/accounts/accountKeys'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { OnChainHistoryTxDetail } from '@shared/types/onChainHistory'

/** The entry as the chain has settled it, or as it was while the chain hasn't. */
export function settlePendingTx({
  pendingTx,
  details: { tx, eventId, status: code, gasFee, gasFeeFiatValue },
  useRemoteTxId,
}: {
  pendingTx: AccountHistoryTx
  details: OnChainHistoryTxDetail['data']
  /** Settled transactions of the chain go by the server's own ids. */
  useRemoteTxId?: boolean
}): AccountHistoryTx {
  const { id, decodedTx } = pendingTx
  const { networkId, owner: accountAddress, totalFeeInNative, totalFeeFiatValue } = decodedTx
  const status = getOnChainHistoryTxStatus(code)
  const isOther = tx.toLowerCase() !== decodedTx.txid.toLowerCase()
  if (status === EDecodedTxStatus.Pending || isOther) return pendingTx

  // With `||`, an empty event id falls back to `tx` as well as a missing one.
  const txid = useRemoteTxId ? eventId || tx : decodedTx.txid
  // The id contains the txid, so it is rebuilt when that changes. `originalId` is set in either
  // case, and equals `id` where the chain keeps its own. A fee of '0' counts as told; only a
  // missing one leaves the old.
  return {
    ...pendingTx,
    id: useRemoteTxId ? buildLocalHistoryId({ networkId, accountAddress, txid }) : id,
    originalId: id,
    decodedTx: {
      ...decodedTx,
      txid,
      originalTxId: decodedTx.txid,
      status,
      totalFeeInNative: gasFee ?? totalFeeInNative,
      totalFeeFiatValue: gasFeeFiatValue ?? totalFeeFiatValue,
      isFinal: true,
    },
  }
}
