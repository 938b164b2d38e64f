import type { TxObstacle } from '../../base/types'
import type { ClientNeo } from '../client/ClientNeo'

/** One machine of the network may be so far behind another. */
const margin = 10

/** Nothing uses a payment up but time. The nodes forget none. */
export async function findObstacle({
  client,
  txid,
  lastBlock,
}: {
  client: Pick<ClientNeo, 'getBlockCount' | 'checkIsKnown'>
  txid: string
  lastBlock: number
}): Promise<TxObstacle | undefined> {
  if ((await client.getBlockCount()) <= lastBlock + margin || (await client.checkIsKnown(txid)))
    return undefined
  return { hasRunOut: true, isCertain: true }
}
