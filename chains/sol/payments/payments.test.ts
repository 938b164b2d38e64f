/*
 * Checks when a payment counts as over, using a stub client with fixed answers, and how a node's
 * error text is sorted into known, later or never.
 */
import { expect, it } from 'vitest'
import { KelvraServerApiError } from '@shared/errors'
import { findObstacle, getLastChanceMs } from './findObstacle'
import { readNodeRefusal } from './readNodeRefusal'

// The last valid height is 200. At 201 the end is 1 block past, within the 150 that count as
// certain; at 351 it is 151 past, so isCertain turns false.
it.each([
  ['not over yet', { height: 200, slot: 900 }, { isKnown: false, slot: 950 }, undefined],
  ['in a block', { height: 201, slot: 900 }, { isKnown: true, slot: 950 }, undefined],
  ['unknown to a node that lags', { height: 201, slot: 900 }, { isKnown: false, slot: 899 }, undefined],
  ['over', { height: 201, slot: 900 }, { isKnown: false, slot: 900 }, { hasRunOut: true, isCertain: true }],
  [
    'long over',
    { height: 351, slot: 900 },
    { isKnown: false, slot: 900 },
    { hasRunOut: true, isCertain: false },
  ],
])('a payment that is %s', async (_case, end, found, obstacle) => {
  const client = { getFinalBlock: async () => end, findTransaction: async () => found }
  const payment = { client, txid: 'a', lastValidBlockHeight: 200 }
  expect(await findObstacle({ ...payment, ageMs: 300_000 })).toEqual(obstacle)
  // By a clock that was set back.
  expect(await findObstacle({ ...payment, ageMs: -1 })).toEqual(obstacle)
  // One second short of five minutes, no obstacle is told whatever the chain says. getLastChanceMs
  // then gives 300000 - 299000 = 1000, for the lagging node too, since it doesn't compare slots.
  expect(await findObstacle({ ...payment, ageMs: 299_000 })).toBeUndefined()
  const isPast = end.height > 200 && !found.isKnown
  expect(await getLastChanceMs({ ...payment, ageMs: 299_000 })).toBe(isPast ? 1000 : undefined)
})

// The prefix added below also fits the reader's last pattern, so these cases hold only while
// earlier patterns win. 0x11 must not pass for 0x1.
it.each([
  ['This transaction has already been processed', 'known', undefined],
  ['Blockhash not found', 'later', undefined],
  ['Transaction results in an account (0) with insufficient funds for rent', 'never', /0\.001 SOL/],
  ['Error processing Instruction 2: custom program error: 0x1', 'never', /balance/],
  ['Error processing Instruction 2: custom program error: 0x11', 'never', undefined],
])('"%s" means "%s"', (words, kind, text) => {
  const message = `Transaction simulation failed: ${words}`
  const refusal = readNodeRefusal(new KelvraServerApiError({ message }))
  expect(refusal).toEqual({ kind, ...(text && { message: expect.stringMatching(text) }) })
})

// The first error has words that would mean "later", but isn't a KelvraServerApiError. The second
// has the right type, but words that fit no pattern.
it('tells nothing of a payment by a failure on the way', () => {
  expect(readNodeRefusal(new Error('Blockhash not found'))).toBeUndefined()
  expect(readNodeRefusal(new KelvraServerApiError({ message: 'Bad gateway' }))).toBeUndefined()
})
