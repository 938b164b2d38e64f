import type { TxObstacle } from '../../base/types'
import type { ClientNear } from '../client/ClientNear'
import { deserializeTransaction } from '../transactions/encodedTx'
import { writePublicKey } from '../core/publicKey'

/**
 * A key takes numbers above its last one only, and no transaction that names an old block. Of what has got in, nodes
 * remember much more than such a time.
 */
export async function findObstacle({
  client,
  txid,
  encodedTx,
  lastBlock,
}: {
  client: Pick<ClientNear, 'getAccessKeys' | 'findTransaction'>
  txid: string
  encodedTx: unknown
  /** Later ones don't take it any more. */
  lastBlock: number
}): Promise<TxObstacle | undefined> {
  const { signerId: address, publicKey, nonce } = deserializeTransaction(encodedTx)
  const { keys, blockNumber } = await client.getAccessKeys({ address, finality: 'final' })
  const key = keys.find(({ pubkey }) => pubkey === writePublicKey(publicKey))
  if (!key) return undefined
  const isOver = blockNumber > lastBlock
  if (key.nonce <= nonce) return isOver ? { hasRunOut: true, isCertain: true } : undefined
  // One with a higher number may have been the payment's own successor, or the payment itself.
  return (await client.findTransaction({ txid, address })) ? undefined : { isCertain: !isOver }
}
