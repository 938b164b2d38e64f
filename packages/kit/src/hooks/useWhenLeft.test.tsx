import { act, renderHook } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { passwordPersistAtom } from '@background/states/atoms'
import { createMemoryAppState } from '@platform/memory/appState'
import { platform } from '@platform/index'
import { useWhenLeft } from './useWhenLeft'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test.each([
  { isPasswordSet: false, appLockDuration: 5, minutes: 5, isEnded: true },
  { isPasswordSet: false, appLockDuration: 5, minutes: 4, isEnded: false },
  { isPasswordSet: true, appLockDuration: 240, minutes: 5, isEnded: true },
  // The app locks, and its owner goes on.
  { isPasswordSet: true, appLockDuration: 5, minutes: 5, isEnded: false },
])('a secret waits for nobody where the app doesn’t lock: %o', async ({ minutes, isEnded, ...lock }) => {
  const appState = createMemoryAppState()
  vi.spyOn(platform.appState, 'subscribe').mockImplementation(appState.subscribe)
  await passwordPersistAtom.set((state) => ({ ...state, ...lock }))
  const end = vi.fn()
  renderHook(() => useWhenLeft(end))
  vi.useFakeTimers({ toFake: ['Date'] })
  act(() => appState.change('background'))
  vi.setSystemTime(Date.now() + minutes * 60_000)
  act(() => appState.change('active'))
  expect(end).toHaveBeenCalledTimes(isEnded ? 1 : 0)
})
