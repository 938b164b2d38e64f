import type { TxObstacle } from '../../base/types'
import type { ClientTon } from '../client/ClientTon'
import { describeMessages } from '../client/readWalletPayment'
import { readEncodedTx } from '../transactions/readEncodedTx'
import { createWalletTransferV4 } from '../transactions/walletTransfer'

/** In seconds: blocks may come in that late. */
const lag = 60

/**
 * A wallet takes each number once, and none after the payment's end. A node that is past the end and tells of the same
 * moment that the number is still free proves that the payment never got in. The first payment of a wallet has no end.
 */
export async function findObstacle({
  client,
  txid,
  encodedTx,
}: {
  client: Pick<ClientTon, 'getWallet' | 'getPayments'>
  txid: string
  encodedTx: unknown
}): Promise<TxObstacle | undefined> {
  const transfer = readEncodedTx(encodedTx)
  const { from, sequenceNo, validUntil } = transfer
  const wallet = await client.getWallet(from)
  if (wallet.sequenceNo <= sequenceNo) {
    const isOver = sequenceNo > 0 && validUntil !== undefined && wallet.time > validUntil + lag
    return isOver ? { hasRunOut: true, endedAt: validUntil * 1000, isCertain: true } : undefined
  }
  const winner = (await client.getPayments(from)).find((payment) => payment.sequenceNo === sequenceNo)
  if (!winner) return {}
  if (winner.txid === txid) return undefined
  const isSamePayment = winner.messages === describeMessages(createWalletTransferV4(transfer).refs)
  return { by: { txid: winner.txid, isSamePayment } }
}
