/*
 * Checks how `ClientCosmos` hands over a transaction and how its errors are sorted by
 * `readNodeRefusal`. No request leaves the test, as the platform's `send` is replaced.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { ClientCosmos } from './ClientCosmos'

afterEach(() => vi.restoreAllMocks())

/**
 * The status is 200 for each reply, so a refusal can only be told from the body.
 */
const answer = (reply: unknown) =>
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => ({
    status: 200,
    headers: {},
    url,
    body: new TextEncoder().encode(JSON.stringify(reply)),
  }))
/**
 * The slash at the end must not be doubled when the path is added.
 */
const client = new ClientCosmos({ url: 'https://node.example/rest/' })

it('hands a transaction to the user’s node', async () => {
  const send = answer({ tx_response: { code: 0, txhash: 'AB12' } })
  expect(await client.broadcastTransaction({ rawTx: 'CgE=' })).toBe('AB12')
  expect(send.mock.calls[0]?.[0]).toMatchObject({
    url: 'https://node.example/rest/cosmos/tx/v1beta1/txs',
    body: '{"mode":"BROADCAST_MODE_SYNC","tx_bytes":"CgE="}',
  })
  // An answer without a code counts as success if it has a hash.
  answer({ tx_response: { txhash: 'AB12' } })
  expect(await client.broadcastTransaction({ rawTx: '' })).toBe('AB12')
})

// The same code 32 means two things: a number of 10 where 9 is expected can still have its turn,
// while 9 where 10 is expected is gone.
it.each([
  [{ tx_response: { code: 19, raw_log: '', txhash: 'AB12' } }, 'known'],
  [{ tx_response: { code: 32, raw_log: 'account sequence mismatch, expected 9, got 10: …' } }, 'later'],
  [{ tx_response: { code: 32, raw_log: 'account sequence mismatch, expected 10, got 9: …' } }, 'usedUp'],
  [{ tx_response: { code: 5, raw_log: '1uatom is smaller than 2uatom: insufficient funds' } }, 'never'],
  [{ code: 3, message: 'errUnknownField: tx parse error', details: [] }, 'never'],
  [{ tx_response: { code: 1, raw_log: 'something else' } }, undefined],
  [{}, undefined],
])('takes %j for no success', async (reply, kind) => {
  answer(reply)
  // If the broadcast succeeded, this would be a hash and fail the next check.
  const error: unknown = await client.broadcastTransaction({ rawTx: '' }).catch((reason: unknown) => reason)
  expect(error).toBeInstanceOf(Error)
  expect(readNodeRefusal(error)?.kind).toBe(kind)
})
