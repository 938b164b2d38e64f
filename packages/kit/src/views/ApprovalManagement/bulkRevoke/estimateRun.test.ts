/*
 * Runs estimateRun on two revocations of one network while every estimate fails, and checks the
 * share that comes back and how many were asked about.
 */
import { expect, it, vi } from 'vitest'
import { estimateRun } from './estimateRun'
import { estimateRevocation } from './sendRevocation'

// Vitest hoists this above the imports, so estimateRun gets the mock too.
vi.mock('./sendRevocation', () => ({ estimateRevocation: vi.fn() }))

it.each([
  { message: 'execution reverted', isUnanswered: false, asked: 2 },
  { message: 'Network Error', code: 'ERR_NETWORK', isUnanswered: true, asked: 1 },
])('tells a missing fee for want of a connection from a refusal: $message', async (row) => {
  const { isUnanswered, asked, ...failure } = row
  // The row's message and code are put onto a real Error, where the check for a lost connection
  // can read them.
  vi.mocked(estimateRevocation).mockReset().mockRejectedValue(Object.assign(new Error(), failure))
  const revocation = {
    unsignedTx: { encodedTx: {} },
    uuid: 'revocation',
    accountId: 'a',
    networkId: 'evm--1',
    tokenAddress: '0xt',
    owner: '0xa',
    spender: '0xb',
  }
  expect(await estimateRun([revocation, revocation])).toEqual([
    { networkId: 'evm--1', count: 2, isUnanswered },
  ])
  // Each would wait for its own timeout.
  expect(estimateRevocation).toHaveBeenCalledTimes(asked)
})
