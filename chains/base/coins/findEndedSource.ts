import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { TxObstacle } from '../types'

/** Coins that were to be the change of a payment which has ended: they will never exist. */
export function findEndedSource({
  coins,
  endedTxs,
}: {
  coins: readonly { txid: string }[]
  /** Of this device. */
  endedTxs: readonly AccountHistoryTx[]
}): TxObstacle | undefined {
  const endedTx = endedTxs.find(
    ({ decodedTx: { status, txid } }) =>
      status === EDecodedTxStatus.Dropped && coins.some((coin) => coin.txid === txid),
  )
  if (!endedTx) return undefined
  const winner = endedTx.replacedBy?.txid
  return winner ? { by: { txid: winner, isSamePayment: false } } : {}
}
