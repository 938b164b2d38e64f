/*
 * Tests how a node's refusal is sorted into known, later or never, and which message goes with it.
 */
import { expect, it } from 'vitest'
import { InvalidTransferValue, KelvraLocalError, KelvraServerApiError } from '@shared/errors'
import { readNodeRefusal } from './readNodeRefusal'

// Some words fit several rules, and the expected row shows which must win: "insufficient fee,
// rejecting replacement" has to tell of the coins, not of the fee.
it.each([
  ['Transaction already in block chain', 'known', undefined],
  ['txn-already-in-mempool', 'known', undefined],
  // Its coins may be gone because a block has just taken this very payment.
  ['bad-txns-inputs-missingorspent', 'later', undefined],
  ['Missing inputs', 'later', undefined],
  ['mempool min fee not met, 100 < 1000', 'later', /fee is too low/],
  ['min relay fee not met, 100 < 141', 'never', /fee is too low/],
  ['txn-mempool-conflict', 'never', /uses the same coins/],
  ['insufficient fee, rejecting replacement 01; new feerate', 'never', /uses the same coins/],
  ['dust', 'never', /too small/],
  ['Fee exceeds maximum configured by user', 'never', /high fee/],
  ['bad-txns-in-belowout', 'never', undefined],
])('"%s" means %s', (words, kind, message) => {
  // The same words come once behind a node's number and once in the server's data, where they must
  // win over the message "No".
  for (const error of [
    new KelvraLocalError(`-26: ${words}`),
    new KelvraServerApiError({ message: 'No', data: { message: words } }),
  ]) {
    const refusal = readNodeRefusal(error)
    expect(refusal?.kind).toBe(kind)
    if (message) expect(refusal?.message).toMatch(message)
  }
})

it('takes a no for a no, whatever its reason', () => {
  // No phrase is listed for this one, so the leading number alone decides.
  expect(readNodeRefusal(new KelvraLocalError('-26: bad-witness-nonstandard'))).toEqual({ kind: 'later' })
})

it('reads nothing into other failures', () => {
  expect(readNodeRefusal(new KelvraLocalError('The endpoint can’t answer now'))).toBeUndefined()
  // The word would fit, but a plain Error isn't read at all.
  expect(readNodeRefusal(new Error('dust'))).toBeUndefined()
  expect(readNodeRefusal(new InvalidTransferValue())?.kind).toBe('never')
})
