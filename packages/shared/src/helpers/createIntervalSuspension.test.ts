import { expect, it, vi } from 'vitest'
import { createIntervalSuspension } from './createIntervalSuspension'

it('leaves out the ticks of a pause and goes on after it', () => {
  vi.useFakeTimers()
  try {
    const timers = { setInterval: globalThis.setInterval }
    const { install, suspend, resume } = createIntervalSuspension({ timers })
    install()
    install()
    const tick = vi.fn<(name: string) => void>()
    const timer = timers.setInterval(tick, 10, 'argument')

    vi.advanceTimersByTime(20)
    suspend()
    vi.advanceTimersByTime(50)
    expect(tick.mock.calls).toEqual([['argument'], ['argument']])

    resume()
    vi.advanceTimersByTime(10)
    expect(tick).toHaveBeenCalledTimes(3)

    clearInterval(timer)
    vi.advanceTimersByTime(50)
    expect(tick).toHaveBeenCalledTimes(3)
  } finally {
    vi.useRealTimers()
  }
})
