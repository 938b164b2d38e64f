import { expect, it, vi } from 'vitest'
import { estimateRun } from './estimateRun'
import { estimateRevocation } from './sendRevocation'

vi.mock('./sendRevocation', () => ({ estimateRevocation: vi.fn() }))

it.each([
  { message: 'execution reverted', isUnanswered: false },
  { message: 'Network Error', code: 'ERR_NETWORK', isUnanswered: true },
])('tells a missing fee for want of a connection from a refusal: $message', async (row) => {
  const { isUnanswered, ...failure } = row
  vi.mocked(estimateRevocation).mockRejectedValue(Object.assign(new Error(), failure))
  const revocation = {
    unsignedTx: { encodedTx: {} },
    uuid: 'revocation',
    accountId: 'a',
    networkId: 'evm--1',
    tokenAddress: '0xt',
    owner: '0xa',
    spender: '0xb',
  }
  expect(await estimateRun([revocation])).toEqual([{ networkId: 'evm--1', count: 1, isUnanswered }])
})
