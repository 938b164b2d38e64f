/*
 * Checks without a node how a payment's fate is judged, along with its fee, refusals and
 * addresses. One transfer with a single coin at version 5 serves the obstacle cases, each of which
 * varies only what the network answers.
 */
import { expect, it } from 'vitest'
import { JsonRPCResponseError } from '@shared/errors'
import { suiDialect } from '../SuiDialect'
import { buildTransfer } from '../transactions/buildTransfer'
import { writeFee } from '../transactions/writeFee'
import { findObstacle } from './findObstacle'
import { readNodeRefusal } from './readNodeRefusal'

const txid = 'own'
const [sender, to] = [`0x${'1'.repeat(64)}`, `0x${'2'.repeat(64)}`]
const coin = { objectId: `0x${'3'.repeat(64)}`, version: '5', digest: '1'.repeat(32) }
const tx = buildTransfer({ sender, to, units: 1n, gas: [coin] })
// The last epoch in which the payment can get in. Epoch 7 still counts; at 8 it is over by one,
// which is certain, and at 9 by two, which no longer is, since nodes may have forgotten it.
tx.setExpiration({ Epoch: 7 })
const data = tx.getData()

const now = (version: bigint, lastTxid = 'other') => ({ version, lastTxid })

// The columns are the current epoch, what the coin is now, whether the node knows the payment, and
// the expected obstacle. In the second row the version has risen from 5 to 6, but by this very
// payment, so it isn't overtaken.
it.each([
  ['can still get in', 7n, now(5n), false, undefined],
  ['got in', 7n, now(6n, txid), false, undefined],
  ['got in before another one', 7n, now(9n), true, undefined],
  ['lost its coin to another one', 7n, now(9n), false, {}],
  ['lost its coin, which another one joined with others', 7n, 'gone' as const, false, {}],
  ['has a coin that the node doesn’t know', 7n, undefined, false, undefined],
  ['is over', 8n, now(5n), false, { hasRunOut: true, isCertain: true }],
  ['got in before its time was over', 8n, now(5n), true, undefined],
  ['has been over for long', 9n, now(5n), false, { hasRunOut: true, isCertain: false }],
])('a payment that %s', async (_case, epoch, found, isKnown, obstacle) => {
  const network = {
    getEpoch: async () => epoch,
    // One answer is enough: the transfer splits its amount off the gas coin, so that coin is the
    // only one used.
    getVersions: async () => [found],
    isKnown: async () => isKnown,
  }
  expect(await findObstacle({ ...network, txid, data })).toEqual(obstacle)
})

// `tx` was built without a fee, so it has no budget.
it('leaves no fee for the node to choose', () => {
  const common = { nativeDecimals: 9, nativeSymbol: 'SUI', feeDecimals: 9, feeSymbol: 'SUI' }
  const gas = { gasPrice: '0.000000001', gasLimit: '1000' }
  expect(() => writeFee({ tx, feeInfo: { common, gas } })).toThrow('budget')
})

it.each([
  ['Object 0x3 Version 5 is not available for consumption, current version: 6', 'usedUp'],
  ['Failed to sign transaction by a quorum of validators because of locked objects', 'later'],
  ['Transaction Expired', 'later'],
  ['Insufficient gas: budget 1 is too small', 'never'],
  ['Invalid user signature: wrong signer', 'never'],
  ['Internal error', undefined],
])('a node’s "%s" means "%s"', (words, kind) => {
  // The samples have capitals where the patterns are in lower case, so the reader has to match
  // regardless of case.
  expect(readNodeRefusal(new JsonRPCResponseError(words, {}))?.kind).toBe(kind)
  // The same words in an ordinary error count as no refusal.
  expect(readNodeRefusal(new Error(words))).toBeUndefined()
})

// A missing `0x` is added, but 63 or 65 digits are refused rather than padded or cut.
it.each([
  [to.toUpperCase().replace('0X', ''), to],
  [to.slice(0, -1), undefined],
  [`${to}0`, undefined],
])('reads the address %s', (text, address) => {
  expect(suiDialect.readAddress(text)).toBe(address)
})
