import { expect, test, vi } from 'vitest'
import { platform } from '@platform/index'
import type { createMemoryAppState } from '@platform/memory/appState'
import { debounceWrite } from './debounceWrite'

test('what waits is written when the user leaves, and not once more', () => {
  vi.useFakeTimers()
  const appState = platform.appState as ReturnType<typeof createMemoryAppState>
  const write = vi.fn()
  const writeSoon = debounceWrite(write, 3000)
  writeSoon('first')
  writeSoon('last')
  appState.change('background')
  expect(write.mock.calls).toEqual([['last']])
  appState.change('active')
  vi.advanceTimersByTime(3000)
  expect(write).toHaveBeenCalledOnce()
  vi.useRealTimers()
})
