/*
 * Runs the block search on a made-up block, with bytes that hold the sender's key but are no
 * readable transaction. The id has to be enough to find them.
 */
import polkadotMetadata from '@polkadot/types-support/metadata/v14/polkadot-hex'
import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { KnownRuntime } from '../client/loadRuntime'
import { readAddress, writeAddress } from '../addresses/dotAddress'
import type { DotEncodedTx } from '../transactions/encodedTx'
import { hashTx } from '../core/extrinsic'
import { readRuntime } from '../runtime/readRuntime'
import { findInBlocks } from './findInBlocks'

it('finds a payment that the network’s newest rules can’t read', async () => {
  const address = writeAddress({ publicKey: '07'.repeat(32), prefix: 0 })
  const bytes = `0x84${readAddress(address)?.publicKey}ff`
  const txid = hashTx(bytesHelpers.hexToBytes(bytes))
  // One block comes back whatever range is asked for. Its first transaction lacks the key and is
  // skipped, hence index 1.
  const client = {
    getBlocks: async () => [{ blockHash: '0x1', txs: ['0x00', bytes] }],
    getRuntime: async () => ({ runtime: readRuntime(polkadotMetadata) }) as KnownRuntime,
  }
  // This era and block 64 give 127 as the last block.
  const tx = { address, blockNumber: '0x40', era: '0x0500', nonce: '0x0', method: '0x05' } as DotEncodedTx
  const found = { txid, method: '0x05', blockHash: '0x1', blockNumber: 64, index: 1 }
  expect(await findInBlocks({ client, txid, tx })).toEqual(found)
  // With another id nothing matches, and one block instead of eight ends the search.
  expect(await findInBlocks({ client, txid: '0x2', tx })).toBeUndefined()
})
