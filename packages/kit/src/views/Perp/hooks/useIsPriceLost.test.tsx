/*
 * Drives the hook on a faked clock through a start without prices, a first message and a reported
 * loss. Changes made after the first render run inside act, so the hook has rendered again before
 * its result is read.
 */
import { act, renderHook } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { perpsNetworkStatusAtom } from '@background/states/atoms'
import { useIsPriceLost } from './useIsPriceLost'

afterEach(() => vi.useRealTimers())

it('takes prices for lost once they broke off or stay away, and not while the first ones come', async () => {
  vi.useFakeTimers()
  await perpsNetworkStatusAtom.set({ connected: false })
  const { result } = renderHook(useIsPriceLost)
  const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
  await wait(3000)
  expect(result.current).toBe(false)
  // Adds up to 6000 ms without a price; the first 3000 ms were still within the patience.
  await wait(3000)
  expect(result.current).toBe(true)
  await act(() => perpsNetworkStatusAtom.set({ connected: true, lastMessageAt: Date.now() }))
  expect(result.current).toBe(false)
  await act(() => perpsNetworkStatusAtom.set({ connected: false, isLost: true }))
  expect(result.current).toBe(true)
})
