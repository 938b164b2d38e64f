/*
 * Tests how a sent payment is followed: `findObstacle` tells whether it can still get into a
 * block, and `waitPendingTransaction` waits until it has. Plain objects stand in for the client,
 * and the wait returns at once, so no time passes.
 */
import { expect, it } from 'vitest'
import { InvalidAccount, KelvraInternalError } from '@shared/errors'
import { findObstacle } from './findObstacle'
import { waitPendingTransaction } from './waitPendingTransaction'

const day = 86_400

// The payment has number 7 and runs out at second 1000. A minute is allowed for lag, so at 1100 it
// is too late, being past 1060, but at 1000 it isn't. A day after its end, `now` is no longer
// below 87,400, and nothing is certain any more.
it.each([
  ['may still get in', { next: 7, now: 1000 }, false, undefined],
  ['is the first of a new account', { now: 1000 }, false, undefined],
  ['came too late', { next: 7, now: 1100 }, false, { hasRunOut: true, endedAt: 1e6, isCertain: true }],
  ['is in a block', { next: 8, now: 1100 }, true, undefined],
  ['was overtaken', { next: 8, now: 1000 }, false, { isCertain: true }],
  ['is older than what nodes remember', { next: 8, now: 1000 + day }, false, { isCertain: false }],
])('a payment that %s', async (_case, { next, now }: { next?: number; now: number }, isKnown, obstacle) => {
  const client = {
    getAccount: async () => {
      if (next === undefined) throw new InvalidAccount()
      return { sequenceNumber: BigInt(next), authenticationKey: '' }
    },
    getLedgerInfo: async () => ({ chainId: 1, blockHeight: 1, timestampSecs: BigInt(now) }),
    getTransactionByHash: async () => (isKnown ? {} : undefined),
  }
  const payment = { txid: 'a', from: 'b', nonce: 7, expiration: 1000n }
  expect(await findObstacle({ client, ...payment })).toEqual(obstacle)
})

it('waits for a block, and tells why a transaction failed there', async () => {
  // One answer for each time it asks: unknown, then pending without any `success`, then done.
  const answers = [undefined, { type: 'pending_transaction' }, { success: true }]
  const wait = async () => undefined
  const found = { client: { getTransactionByHash: async () => answers.shift() }, txid: 'a', wait }
  expect(await waitPendingTransaction(found)).toEqual({ success: true })
  const failWith = (answer: Record<string, unknown> | undefined) =>
    waitPendingTransaction({ client: { getTransactionByHash: async () => answer }, txid: 'a', wait })
  // After eleven fruitless questions, the first and ten retries, it gives up.
  await expect(failWith(undefined)).rejects.toThrow('transaction timeout')
  const vm_status = 'Move abort in 0x1::coin: EINSUFFICIENT_BALANCE(0x10006)'
  await expect(failWith({ success: false, vm_status })).rejects.toThrow(KelvraInternalError)
})
