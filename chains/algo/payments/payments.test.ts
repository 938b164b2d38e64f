/*
 * Pins down when a payment has run out, and how the text of a node's refusal is sorted. Both
 * functions run without a network: findObstacle gets stubs, readNodeRefusal a made error.
 */
import { expect, it } from 'vitest'
import { KelvraServerApiError } from '@shared/errors'
import { findObstacle } from './findObstacle'
import { readNodeRefusal } from './readNodeRefusal'

// The last round is 1000. At 1040 the network is 40 past it, still within the margin, and at 1041
// it is beyond. 2001 is 1001 past, one more than nodes surely remember.
it.each([
  ['not over yet', 1040n, false, undefined],
  ['in a block', 1041n, true, undefined],
  ['over', 1041n, false, { hasRunOut: true, isCertain: true }],
  ['long over', 2001n, false, { hasRunOut: true, isCertain: false }],
])('a payment that is %s', async (_case, lastRound, isKnown, obstacle) => {
  const network = { getLastRound: async () => lastRound, isKnown: async () => isKnown }
  const payment = { firstValid: 0n, lastValid: 1000n, ...network }
  // 1000 rounds of 2.7 seconds are 2,700,000 ms: from that age on, the network is asked.
  expect(await findObstacle({ ...payment, ageMs: 2_700_000 })).toEqual(obstacle)
  // By a clock that was set back.
  expect(await findObstacle({ ...payment, ageMs: -1 })).toEqual(obstacle)
  expect(await findObstacle({ ...payment, ageMs: 2_600_000 })).toBeUndefined()
})

it.each([
  ['TransactionPool.Remember: transaction already in ledger: ABC', 'known', undefined],
  ['transaction pool is full', 'later', undefined],
  ['txn dead: round 51 outside of 1--50', 'later', undefined],
  ['account ABC balance 99000 below min 200000 (1 assets)', 'never', /^0\.2 ALGO/],
  ['receiver error: must optin, asset 5 missing from ABC', 'never', /add it/],
  ['overspend (account ABC, data {}, tried to spend {1000})', 'never', /balance/],
  ['Bad gateway', undefined, undefined],
])('"%s" means "%s"', (message, kind, text) => {
  const refusal = readNodeRefusal(new KelvraServerApiError({ message }))
  expect(refusal).toEqual(kind && { kind, ...(text && { message: expect.stringMatching(text) }) })
})
