import type { TxObstacle } from '../../base/types'
import type { ClientFil } from '../client/ClientFil'

/** An account's numbers are used one after another, each by one message. */
export async function findObstacle({
  client,
  txid,
  from,
  nonce,
}: {
  client: Pick<ClientFil, 'getMessage' | 'getSettledNonce' | 'findInBlocks'>
  txid: string
  from: string
  nonce: number
}): Promise<TxObstacle | undefined> {
  if ((await client.getSettledNonce(from)) <= nonce) return undefined
  // Who has never had the message can't look for what pays the same.
  const winner = (await client.getMessage(txid)) && (await client.findInBlocks(txid))
  if (winner === txid) return undefined
  return winner ? { by: { txid: winner, isSamePayment: true } } : {}
}
