/*
 * Checks useDelayedState with the clock and the platform faked.
 */
import { act, renderHook } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { useDelayedState } from './useDelayedState'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

// The states are those at first, after 100 ms, and 100 ms after the value became 6. On iOS a
// number starts at 0 and follows; elsewhere the later value isn't taken over.
it.each([
  { isNativeIOS: true, states: [0, 5, 6] },
  { isNativeIOS: false, states: [5, 5, 5] },
])('with iOS $isNativeIOS is $states', ({ isNativeIOS, states }) => {
  vi.useFakeTimers()
  vi.spyOn(platformEnv, 'isNativeIOS', 'get').mockReturnValue(isNativeIOS)
  const { result, rerender } = renderHook((value: number) => useDelayedState(value), { initialProps: 5 })
  const seen = [result.current[0]]
  const wait = () => {
    act(() => vi.advanceTimersByTime(100))
    seen.push(result.current[0])
  }
  wait()
  rerender(6)
  wait()
  expect(seen).toEqual(states)
})
