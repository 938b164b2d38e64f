/*
 * Checks the nonce limit in writePayload against real Polkadot metadata. The same transaction
 * passes with nonce 5 and is refused with a huge one, so the nonce alone makes the difference.
 */
import polkadotMetadata from '@polkadot/types-support/metadata/v14/polkadot-hex'
import { expect, it } from 'vitest'
import { readRuntime } from '../runtime/readRuntime'
import type { DotEncodedTx } from '../transactions/encodedTx'
import { writePayload } from './extrinsic'

it('signs no number that would be worth something as a tip', () => {
  const hash = `0x${'07'.repeat(32)}`
  const tx: DotEncodedTx = {
    address: '',
    blockHash: hash,
    blockNumber: '0x01',
    era: '0x1500',
    genesisHash: hash,
    method: '0x0500',
    nonce: '0x05',
    specVersion: '0x01',
    transactionVersion: '0x01',
    tip: '0x00',
    signedExtensions: [],
    version: 4,
    metadataRpc: '',
  }
  const runtime = readRuntime(polkadotMetadata)
  expect(() => writePayload({ runtime, tx })).not.toThrow()
  // This is 100,000,000,000 in hex, above the limit of 10,000,000, and the error names it in
  // decimals.
  const nonce = '0x174876e800'
  expect(() => writePayload({ runtime, tx: { ...tx, nonce } })).toThrow('100000000000 transactions')
})
