/*
 * Checks the client against made-up answers of a node: an accepted transaction gives its id, and a
 * refusal becomes an error whose words readNodeRefusal can sort.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { RestAPIClient } from './RestAPIClient'

afterEach(() => void vi.restoreAllMocks())

/**
 * Refusals come with status 200 here as well, so only the body can tell them from success.
 */
const submit = (answer: unknown) => {
  const body = new TextEncoder().encode(JSON.stringify(answer))
  const send = vi
    .spyOn(platform.requests, 'send')
    .mockResolvedValue({ url: '', status: 200, headers: {}, body })
  return { send, result: new RestAPIClient('https://node.example/').sendRawTransaction('{}') }
}

it('gives the id of what the node has taken', async () => {
  const { send, result } = submit({ transactionId: 'ab' })
  expect(await result).toBe('ab')
  // The client was given an address with a slash at its end, and only one slash may remain before
  // the path.
  expect(send.mock.calls[0]?.[0]).toMatchObject({ url: 'https://node.example/transactions', body: '{}' })
})

it.each([
  ['transaction ab is already in the mempool', 'known'],
  ['transaction ab was already accepted by the consensus', 'known'],
  ['transaction ab is an orphan where orphan is disallowed', 'later'],
  ['output (cd, 0) already spent by transaction ef in the memory pool', 'never'],
  ['transaction ab has 20 fees which is under the required amount of 2036', 'never'],
  ['the node is tired', undefined],
])('never counts "%s" as sent', async (words, kind) => {
  // Had the call succeeded, this would hold a text without a message, and the next check would
  // fail.
  const error: unknown = await submit({ error: `Rejected transaction ab: ${words}` }).result.catch(
    (reason) => reason,
  )
  expect(error).toMatchObject({ message: expect.stringContaining(words) })
  expect(readNodeRefusal(error)?.kind).toBe(kind)
})
