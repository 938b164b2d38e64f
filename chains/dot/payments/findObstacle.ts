import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { TxObstacle } from '../../base/types'
import type { ClientDot } from '../client/ClientDot'
import type { DotEncodedTx } from '../transactions/encodedTx'
import { readLastBlock } from '../core/era'
import { findInBlocks } from './findInBlocks'

/** Blocks don't come any faster, whatever a node says of them. */
const blockMs = getTimeDurationMs({ seconds: 6 })

/**
 * A payment gets in by its nonce, and no later than its last block. An account that is still there, and hasn't used the
 * nonce when that block is final, proves that it never did.
 */
export async function findObstacle({
  client,
  txid,
  tx,
  ageMs,
}: {
  client: Pick<ClientDot, 'getAccount' | 'getBlocks' | 'getFinalBlock' | 'getRuntime'>
  txid: string
  tx: DotEncodedTx
  /** By the phone's clock, which may have been set back since. */
  ageMs: number
}): Promise<TxObstacle | undefined> {
  const { blockHash, blockNumber } = await client.getFinalBlock()
  const account = await client.getAccount(tx.address, blockHash)
  const lastBlock = readLastBlock(tx)
  if (account.nonce <= Number(tx.nonce)) {
    const isOver = lastBlock !== undefined && blockNumber >= lastBlock
    if (isOver && ageMs >= 0 && ageMs < (lastBlock - Number(tx.blockNumber)) * blockMs) return undefined
    // An account that it has emptied is gone, and its nonce with it.
    const isPaid = isOver && (await findInBlocks({ client, txid, tx }))?.txid === txid
    return isOver && !isPaid ? { hasRunOut: true, isCertain: true } : undefined
  }
  const found = await findInBlocks({ client, txid, tx })
  if (!found) return {}
  if (found.txid === txid) return undefined
  return { by: { txid: found.txid, isSamePayment: found.method === tx.method } }
}
