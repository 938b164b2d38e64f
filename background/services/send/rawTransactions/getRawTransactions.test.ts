import axios from 'axios'
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('fetches many transactions in parts, and a part that failed again', async () => {
  const { serviceSend } = createTestBackground().backgroundApi
  const sizes: number[] = []
  const server = axios.create({
    adapter: async (config) => {
      const { hashList }: { hashList: string[] } = JSON.parse(config.data)
      sizes.push(hashList.length)
      if (sizes.length === 1) throw new Error('Offline')
      const transactionMap = Object.fromEntries(hashList.map((hash) => [hash, `raw ${hash}`]))
      return { config, status: 200, statusText: '', headers: {}, data: { data: { transactionMap } } }
    },
  })
  vi.spyOn(serviceSend, 'getClient').mockResolvedValue(server)
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const txids = Array.from({ length: 25 }, (_, index) => `${index}`)
  const fetching = serviceSend.getRawTransactions({ networkId: 'btc--0', txids })
  await vi.advanceTimersByTimeAsync(3000)
  expect(await fetching).toEqual(Object.fromEntries(txids.map((txid) => [txid, `raw ${txid}`])))
  expect(sizes).toEqual([10, 10, 5, 10])
})
