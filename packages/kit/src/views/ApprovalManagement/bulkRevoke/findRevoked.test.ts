/*
 * Checks which status findRevoked derives from the journal's payment state and the allowance that
 * is left, with background calls and timers faked.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { findRevoked } from './findRevoked'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it.each([
  { state: 'waiting', allowance: '5', status: undefined },
  { state: 'succeeded', allowance: '0', status: 'Succeeded' },
  { state: 'failed', allowance: '0', status: 'Failed' },
  { state: undefined, allowance: '0', status: 'Succeeded' },
  { state: undefined, allowance: '5', status: 'Failed' },
])('says $status of a payment that is $state and leaves $allowance', async ({ state, allowance, status }) => {
  // Both questions arrive through this one method, so the name decides which is answered.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name === 'serviceJournal.getPaymentState' ? state : allowance,
  )
  const revocation = {
    unsignedTx: { encodedTx: {} },
    uuid: 'revocation',
    accountId: 'a',
    networkId: 'evm--1',
    tokenAddress: '0xt',
    owner: '0xa',
    spender: '0xb',
  }
  const found = findRevoked(revocation)
  // A kept allowance is read three times with 2 seconds of waiting after each, 6 in all. Awaiting
  // the result before moving the clock would hang.
  await vi.advanceTimersByTimeAsync(60_000)
  expect((await found)?.status).toBe(status)
})
