import { act } from '@testing-library/react'
import { vi } from 'vitest'
import { platform } from '@platform/index'
import type { createMemoryAppState } from '@platform/memory/appState'

/** Tests run on the platform in memory. */
export const appState = platform.appState as ReturnType<typeof createMemoryAppState>

/** Sends the app to the background for some minutes. */
export function leaveFor(minutes: number): void {
  act(() => appState.change('background'))
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + minutes * 60_000)
  act(() => appState.change('active'))
  clock.mockRestore()
}
