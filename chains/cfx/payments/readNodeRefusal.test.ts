/*
 * Checks that several node messages each lead to the expected kind of refusal, and that words
 * which fit no pattern give no kind.
 */
import { expect, it } from 'vitest'
import { KelvraServerApiError } from '@shared/errors'
import { readNodeRefusal } from './readNodeRefusal'

it.each([
  ['tx already exist', 'known'],
  ['Transaction 0xab is discarded due to a too stale nonce', 'usedUp'],
  [
    'Tx with same nonce already inserted. To replace it, you need to specify a gas price > 1020000000',
    'never',
  ],
  ['Transaction 0xab is discarded due to in too distant future', 'later'],
  ['Transaction 0xab is discarded due to out of balance, needs 5 but account balance is 0', 'never'],
  ['Internal error', undefined],
])('"%s" means "%s"', (words, kind) => {
  // The words sit inside a longer message, so a pattern has to match in the middle of it.
  const message = `Invalid parameters: tx "${words}"`
  expect(readNodeRefusal(new KelvraServerApiError({ message }))?.kind).toBe(kind)
})
