import { afterEach, expect, it, vi } from 'vitest'
import { createRateLimit } from './createRateLimit'

afterEach(() => void vi.useRealTimers())

it('counts on while the app is kept from its timers', () => {
  vi.useFakeTimers({ toFake: ['performance', 'Date'] })
  const hasRoom = createRateLimit(3)
  const answers = Array.from({ length: 5 }, () => {
    vi.advanceTimersByTime(600)
    return hasRoom()
  })
  expect(answers).toEqual([true, true, true, false, false])
})
