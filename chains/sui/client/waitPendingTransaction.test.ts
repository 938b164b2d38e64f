/*
 * Runs the polling against scripted answers on a fake clock, so the pauses take no real time. Each
 * case yields the transaction or the error's message, together with how often the node was asked.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { JsonRPCResponseError } from '@shared/errors'
import { waitPendingTransaction } from './waitPendingTransaction'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const fail = (code: number) => new JsonRPCResponseError('…', { error: { code } })
const succeeded = { digest: 'a', effects: { status: { status: 'success' } } }
const failed = { digest: 'a', effects: { status: { status: 'failure' } } }

/** One answer after the other, the last one again and again. */
async function wait(...answers: (typeof succeeded | Error)[]) {
  const fetchTx = vi.fn(async () => {
    const answer = answers.length > 1 ? answers.shift() : answers[0]
    if (!answer || answer instanceof Error) throw answer
    return answer
  })
  // The catch has to be attached before the clock moves, or a rejection during the advance would
  // count as unhandled.
  const found = waitPendingTransaction(fetchTx).catch((error: Error) => error.message)
  await vi.advanceTimersByTimeAsync(60_000)
  return [await found, fetchTx.mock.calls.length]
}

it('gives a transaction once it has succeeded', async () => {
  expect(await wait(fail(-32_602), failed, succeeded)).toEqual([succeeded, 3])
  // Eleven calls: the first and ten retries, with ten pauses of 2 s between them. That is 20 s,
  // well within the 60 s advanced.
  expect(await wait(failed)).toEqual(['transaction timeout', 11])
  expect(await wait(fail(429))).toEqual(['…', 1])
})
