import type { TxObstacle } from '../../base/types'
import type { ClientDot } from '../client/ClientDot'
import type { DotEncodedTx } from '../core/encodedTx'
import { readLastBlock } from '../core/era'
import { findInBlocks } from './findInBlocks'

/**
 * A payment gets in by its nonce, and no later than its last block. An account that hasn't used the nonce when that
 * block is final proves that it never did.
 */
export async function findObstacle({
  client,
  txid,
  tx,
}: {
  client: Pick<ClientDot, 'getAccount' | 'getBlocks' | 'getFinalBlock' | 'getRuntime'>
  txid: string
  tx: DotEncodedTx
}): Promise<TxObstacle | undefined> {
  const { blockHash, blockNumber } = await client.getFinalBlock()
  const account = await client.getAccount(tx.address, blockHash)
  const lastBlock = readLastBlock(tx)
  if (account.nonce <= Number(tx.nonce)) {
    const isOver = lastBlock !== undefined && blockNumber >= lastBlock
    return isOver ? { hasRunOut: true, isCertain: true } : undefined
  }
  const found = await findInBlocks({ client, tx })
  if (!found) return {}
  if (found.txid === txid) return undefined
  return { by: { txid: found.txid, isSamePayment: found.method === tx.method } }
}
