import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { ClientCustomRpcAptos } from './ClientCustomRpcAptos'
import { checkIsMissing } from './checkIsMissing'

// Puts the real send back, so that one test's answer doesn't reach the next.
afterEach(() => void vi.restoreAllMocks())

/**
 * The status is 200 even for refusals: they have to be known by the error_code in the body.
 */
const answerWith = (answer: object) =>
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => ({
    url,
    status: 200,
    headers: {},
    body: new TextEncoder().encode(JSON.stringify(answer)),
  }))

it.each([
  ['https://node.example/', 'https://node.example/v1/transactions'],
  ['https://node.example/v2/', 'https://node.example/v2/transactions'],
])('sends bytes through the user’s node at %s', async (rpc, url) => {
  const send = answerWith({ hash: '0xab' })
  expect(await new ClientCustomRpcAptos(rpc).submitTransaction('0102')).toBe('0xab')
  expect(send.mock.calls[0]?.[0]).toMatchObject({
    url,
    headers: { 'content-type': 'application/x.aptos.signed_transaction+bcs' },
    body: Uint8Array.of(1, 2),
  })
})

/**
 * Here the reason stands only in the message, since error_code is the same for all of these.
 */
const invalid = (code: string) => ({
  message: `Invalid transaction: Type: Validation Code: ${code}`,
  error_code: 'vm_error',
})
it.each([
  [invalid('SEQUENCE_NUMBER_TOO_OLD'), 'usedUp'],
  [invalid('TRANSACTION_EXPIRED'), 'later'],
  [invalid('INSUFFICIENT_BALANCE_FOR_TRANSACTION_FEE'), 'never'],
  [
    {
      message: 'Transaction already in mempool with a different payload',
      error_code: 'invalid_transaction_update',
    },
    'never',
  ],
  [{ message: 'Mempool is full', error_code: 'mempool_is_full' }, 'later'],
  [{ message: 'Oops', error_code: 'internal_error' }, undefined],
])('knows why a node refuses: %j', async (answer, kind) => {
  // The bytes sent don't matter, as the answer is fixed. The rejection is caught as a value to be
  // sorted.
  answerWith(answer)
  const client = new ClientCustomRpcAptos('https://node.example')
  const error: unknown = await client.submitTransaction('').catch((reason: unknown) => reason)
  expect(readNodeRefusal(error)?.kind).toBe(kind)
})

it('takes only a clear “no” for one', () => {
  expect(checkIsMissing(new Error('Transaction not found by Transaction hash(0x1)'))).toBe(true)
  expect(checkIsMissing(new Error('{"error_code":"account_not_found"}'))).toBe(true)
  // A wrong path says nothing about whether the thing asked for exists.
  expect(checkIsMissing(new Error('Path not found'))).toBe(false)
})
