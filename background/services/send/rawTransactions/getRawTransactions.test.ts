/*
 * Runs the chunked fetch of raw transactions against a fake server whose first call fails, and
 * checks that the merged map is still complete.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('fetches many transactions in parts, and a part that failed again', async () => {
  const { backgroundApi } = createTestBackground()
  const sizes: number[] = []
  answerServerCalls(backgroundApi, {
    fetchRawTransactions: ({ hashList }) => {
      sizes.push(hashList.length)
      if (sizes.length === 1) throw new Error('Offline')
      return { transactionMap: Object.fromEntries(hashList.map((hash) => [hash, `raw ${hash}`])) }
    },
  })
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const txids = Array.from({ length: 25 }, (_, index) => `${index}`)
  const fetching = backgroundApi.serviceSend.getRawTransactions({ networkId: 'btc--0', txids })
  await vi.advanceTimersByTimeAsync(3000)
  expect(await fetching).toEqual(Object.fromEntries(txids.map((txid) => [txid, `raw ${txid}`])))
  // 25 ids make parts of 10, 10 and 5. The first request fails, so its part of 10 comes once more
  // at the end, after the wait of 3 seconds.
  expect(sizes).toEqual([10, 10, 5, 10])
})
