/*
 * Checks when findObstacle gives a payment up, with a client that answers from the table. The
 * payment has number 7 and may get in up to block 100.
 */
import { actionCreators, createTransaction } from '@near-js/transactions'
import { expect, it } from 'vitest'
import { serializeTransaction } from '../transactions/encodedTx'
import { readPublicKey, writePublicKey } from '../core/publicKey'
import { findObstacle } from './findObstacle'

/**
 * 64 hex digits, so that it reads as a key of 32 bytes.
 */
const address = 'ab'.repeat(32)
const publicKey = readPublicKey(address)
const encodedTx = serializeTransaction(
  createTransaction(address, publicKey, 'b.near', 7n, [actionCreators.transfer(1n)], new Uint8Array(32)),
)

// With the key still at 7, the payment's number isn't passed, and only the block decides: 100 is
// in time, 101 is too late. At 8 or 9 the number is passed, so the answer depends on whether the
// payment is found, and is certain only up to block 100.
it.each([
  ['may still get in', { nonce: 7, blockNumber: 100 }, false, undefined],
  ['came too late', { nonce: 7, blockNumber: 101 }, false, { hasRunOut: true, isCertain: true }],
  ['is in a block', { nonce: 8, blockNumber: 100 }, true, undefined],
  ['was overtaken by another device', { nonce: 9, blockNumber: 100 }, false, { isCertain: true }],
  ['is older than what nodes remember', { nonce: 9, blockNumber: 999 }, false, { isCertain: false }],
])('a payment that %s', async (_case, { nonce, blockNumber }, isKnown, obstacle) => {
  const keys = [{ pubkey: writePublicKey(publicKey), nonce }]
  const client = { getAccessKeys: async () => ({ keys, blockNumber }), findTransaction: async () => isKnown }
  expect(await findObstacle({ client, txid: 'a', encodedTx, lastBlock: 100 })).toEqual(obstacle)
})
