/*
 * Checks which ranges of millisatoshis leave an amount to pay.
 */
import { expect, it } from 'vitest'
import { readLnurlDetails } from './readLnurlDetails'

const url = 'https://pay.example.com/x'
const read = (minSendable: unknown, maxSendable: unknown) =>
  readLnurlDetails({ url, answer: { tag: 'payRequest', callback: url, minSendable, maxSendable } })

// From 7,500 to 7,500 fails because the lower bound rounds up to 8 sats and the upper one down to
// 7.
it.each([
  [undefined, 5000],
  [9000, 1000],
  [0, 0],
  [7500, 7500],
])('takes no service that can’t be paid: from %s to %s', (min, max) => {
  expect(() => read(min, max)).toThrow('no amount')
})

it('takes one whole satoshi', () => {
  expect(read(0, 1999)).toMatchObject({ minSendable: 0, maxSendable: 1999 })
})
