import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { ApiAccount } from '../account/queries/ApiAccount'
import { createFamilies } from './paymentFamily'

const { Confirmed, Failed, Pending } = EDecodedTxStatus

export type TxOutcome = {
  state: 'waiting' | 'succeeded' | 'failed' | 'cancelled'
  /** Of the transaction that decided it, or of the newest that may. */
  txId: string
  /** Of a failed one: how it ended. Missing while no history shows it, as the network refused it at once. */
  ended?: AccountHistoryTx
}

/**
 * By what the chain says now, and by the id of any transaction of a payment: of it, its speed-ups and its cancellation,
 * the one in a block decides. Nothing for what this device doesn't know.
 */
export async function getTxOutcome({
  backgroundApi,
  txId,
  ...account
}: ApiAccount & { backgroundApi: BackgroundApi; txId: string }): Promise<TxOutcome | undefined> {
  await backgroundApi.serviceJournal.look({ accounts: [account], toldTxs: [] })
  return readTxOutcome({ backgroundApi, txId, ...account })
}

/** The same by what the journal knows already. */
export async function readTxOutcome({
  backgroundApi: { simpleDb },
  txId,
  ...account
}: ApiAccount & { backgroundApi: BackgroundApi; txId: string }): Promise<TxOutcome | undefined> {
  return createOutcomeReader(await simpleDb.localHistory.getAccount(account))(txId)
}

/** For many transactions of one account. */
export function createOutcomeReader(row: LocalHistoryRow): (txId: string) => TxOutcome | undefined {
  const { overtakenTxs, rootOf } = createFamilies(row)
  const shownTxs = [...row.pendingTxs, ...row.confirmedTxs]
  const refusedTxs = Object.values(row.payments).flatMap(({ refused }) => refused ?? [])
  const knownTxs = [...shownTxs, ...overtakenTxs, ...refusedTxs]

  return (txId) => {
    const tx = knownTxs.find(({ decodedTx }) => [decodedTx.txid, decodedTx.originalTxId].includes(txId))
    if (!tx) return undefined

    const family = shownTxs.filter((other) => rootOf(other) === rootOf(tx))
    const settled = family.find(({ decodedTx }) => decodedTx.status === Confirmed)
    if (settled) {
      const isCancelled = settled.replacedType === EReplaceTxType.Cancel
      return { state: isCancelled ? 'cancelled' : 'succeeded', txId: settled.decodedTx.txid }
    }
    const waiting = family.find(({ decodedTx }) => decodedTx.status === Pending)
    if (waiting) return { state: 'waiting', txId: waiting.decodedTx.txid }
    // Another device of the same wallet may have sent it.
    const rival = family.find(({ replacedBy }) => replacedBy?.isSamePayment)?.replacedBy
    if (rival) return { state: 'succeeded', txId: rival.txid ?? txId }
    return {
      state: 'failed',
      txId,
      ended: family.find(({ decodedTx }) => decodedTx.status === Failed) ?? family[0],
    }
  }
}
