import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { passwordPersistAtom } from '@background/states/atoms'
import { leaveFor } from '@kit/testing/appState'
import { useWhenLeft } from './useWhenLeft'

test.each([
  { isPasswordSet: false, appLockDuration: 5, minutes: 5, isEnded: true },
  { isPasswordSet: false, appLockDuration: 5, minutes: 4, isEnded: false },
  { isPasswordSet: true, appLockDuration: 240, minutes: 5, isEnded: true },
  // The clock was set back meanwhile.
  { isPasswordSet: false, appLockDuration: 5, minutes: -60, isEnded: true },
  // The app locks, and its owner goes on.
  { isPasswordSet: true, appLockDuration: 5, minutes: 5, isEnded: false },
])('a secret waits for nobody where the app doesn’t lock: %o', async ({ minutes, isEnded, ...lock }) => {
  await passwordPersistAtom.set((state) => ({ ...state, ...lock }))
  const end = vi.fn()
  renderHook(() => useWhenLeft(end))
  leaveFor(minutes)
  expect(end).toHaveBeenCalledTimes(isEnded ? 1 : 0)
})
