import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { ClientDot } from '../client/ClientDot'
import { readAddress } from '../addresses/dotAddress'
import type { DotEncodedTx } from '../transactions/encodedTx'
import { readLastBlock } from '../core/era'
import { hashTx } from '../core/extrinsic'
import { readSignedTx } from '../transactions/readSignedTx'

type FoundTx = {
  txid: string
  /** What it does. */
  method: string
  blockHash: string
  blockNumber: number
  /** Its place in the block. */
  index: number
}

/** Most payments are in the first of these. */
const blocksAtOnce = 8

/**
 * The transaction that used up a payment's nonce while it could still get in: as a rule the payment itself. Nodes find
 * none by its id, so the blocks of that time are read.
 */
export async function findInBlocks({
  client,
  txid,
  tx,
}: {
  client: Pick<ClientDot, 'getBlocks' | 'getRuntime'>
  /** The payment's own. */
  txid: string
  tx: DotEncodedTx
}): Promise<FoundTx | undefined> {
  const publicKey = readAddress(tx.address)?.publicKey ?? ''
  const { runtime } = await client.getRuntime()
  const first = Number(tx.blockNumber)
  // One without an end is looked for as long as others last.
  const last = readLastBlock(tx) ?? first + 63
  for (let from = first; from <= last; from += blocksAtOnce) {
    const blocks = await client.getBlocks({ from, to: Math.min(from + blocksAtOnce - 1, last) })
    for (const [position, { blockHash, txs }] of blocks.entries()) {
      for (const [index, bytes] of txs.entries()) {
        if (!bytes.includes(publicKey)) continue
        const place = {
          txid: hashTx(bytesHelpers.hexToBytes(bytes)),
          blockHash,
          blockNumber: from + position,
          index,
        }
        // The network's rules may have changed since: today's may not read it, or read something else.
        if (place.txid === txid) return { ...place, method: tx.method }
        const found = readSignedTx({ runtime, tx: bytes })
        if (found?.nonce !== Number(tx.nonce) || readAddress(found.signer)?.publicKey !== publicKey) continue
        return { ...place, method: found.method }
      }
    }
    if (blocks.length < Math.min(blocksAtOnce, last - from + 1)) return undefined
  }
  return undefined
}
