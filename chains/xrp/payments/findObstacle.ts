import type { TxObstacle } from '../../base/types'
import type { ClientXrp } from '../client/ClientXrp'
import type { XrpEncodedTx } from '../transactions/encodedTx'
import { LIFETIME } from '../transactions/LIFETIME'

/** The servers behind one address may be so many ledgers apart. */
const lag = 20

/**
 * The ledger takes each of an account's numbers once, and none after the payment's last ledger. A node that has told
 * all up to there, and has neither the payment nor another one with its number, proves that it never got in.
 */
export async function findObstacle({
  client,
  txid,
  payment,
}: {
  client: Pick<ClientXrp, 'getHistory'>
  txid: string
  payment: XrpEncodedTx
}): Promise<TxObstacle | undefined> {
  const { Account: account, Sequence, Destination, DestinationTag, Amount, LastLedgerSequence } = payment
  const { transactions, upTo } = await client.getHistory({
    account,
    since: LastLedgerSequence - LIFETIME - lag,
  })
  const winner = transactions.find(({ fields }) => fields.Account === account && fields.Sequence === Sequence)
  if (!winner) return upTo >= LastLedgerSequence ? { hasRunOut: true, isCertain: true } : undefined
  if (winner.txid === txid) return undefined
  const { fields } = winner
  const isSamePayment =
    fields.Destination === Destination &&
    fields.DestinationTag === DestinationTag &&
    (fields.Amount ?? fields.DeliverMax) === Amount
  return { by: { txid: winner.txid, isSamePayment } }
}
