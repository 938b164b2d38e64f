import { afterEach, expect, test, vi } from 'vitest'
import { createMemoryReachability } from '@platform/memory/reachability'
import { createNetInfo } from './createNetInfo'

afterEach(() => void vi.useRealTimers())

test('one missed answer is no outage; the second, or a device without a connection, is', async () => {
  vi.useFakeTimers()
  const device = createMemoryReachability()
  let isAnswering = true
  const probe = vi.fn(async () => isAnswering)
  const { info, configure, refresh } = createNetInfo({ reachability: device, probe })
  expect(info.get()).toEqual({ isInternetReachable: true })

  configure({
    reachabilityUrl: 'https://wallet.example/health',
    reachabilityLongTimeout: 60_000,
    reachabilityShortTimeout: 5000,
    reachabilityRequestTimeout: 10_000,
  })
  await vi.advanceTimersByTimeAsync(59_999)
  expect(probe).toHaveBeenCalledTimes(1)
  isAnswering = false
  await vi.advanceTimersByTimeAsync(1)
  expect(info.get()).toEqual({ isInternetReachable: true, isRawInternetReachable: false })
  await vi.advanceTimersByTimeAsync(5000)
  expect(info.get()).toEqual({ isInternetReachable: false, isRawInternetReachable: false })

  isAnswering = true
  await refresh()
  expect(info.get()).toEqual({ isInternetReachable: true, isRawInternetReachable: true })
  device.setOnline(false)
  expect(info.get().isInternetReachable).toBe(false)
  device.setOnline(true)
  await vi.advanceTimersByTimeAsync(0)
  expect(info.get().isInternetReachable).toBe(true)
})
