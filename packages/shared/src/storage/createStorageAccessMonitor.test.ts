/*
 * Checks when the monitor warns and when it keeps quiet, with fake timers so that its ten-second
 * window passes at once.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createStorageAccessMonitor } from './createStorageAccessMonitor'

/**
 * Both switches are on, so the counting alone decides whether a warning comes.
 */
function createMonitor() {
  const showWarning = vi.fn<(warning: { title: string; message: string }) => void>()
  const monitor = createStorageAccessMonitor({
    checkEnabled: () => true,
    toastWarningEnabled: true,
    showWarning,
  })
  return { ...monitor, showWarning }
}

describe('the storage access monitor', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  it('warns of many calls in a short time, most called first, and of few calls never', () => {
    const { logAppStorageCall, showWarning } = createMonitor()
    const read = (times: number) => {
      for (let i = 0; i < times; i += 1) logAppStorageCall('getItem', 'often')
    }
    // These 60 calls are forgotten when the window ends, so the next 60 start from zero and
    // neither batch passes 100.
    read(60)
    vi.advanceTimersByTime(10_000)
    read(60)
    expect(showWarning).not.toHaveBeenCalled()

    // The clock stands still from here, so the second 60 reads and the 41 below share a window:
    // 101 is the first count above 100.
    logAppStorageCall('setItem', 'once')
    read(41)
    expect(showWarning.mock.calls).toEqual([
      [
        {
          title: 'IndexedDB is being accessed too frequently',
          message: '{"appStorage.getItem__often":101,"appStorage.setItem__once":1}',
        },
      ],
    ])
  })

  it('excuses the reading of all saved states once', () => {
    const { logAppStorageCall, toastWarningAndReset, showWarning } = createMonitor()
    const start = () => {
      // Thirty reads of saved states are the fewest that pass for a start-up.
      for (let i = 0; i < 30; i += 1) logAppStorageCall('getItem', `g_states_v5:${i}`)
      toastWarningAndReset('KelvraStorage-simpleDB_readonly')
    }
    start()
    expect(showWarning).not.toHaveBeenCalled()
    // The first run emptied the list of calls but used up the excuse, so the same thirty reads now
    // bring a warning.
    start()
    expect(showWarning).toHaveBeenCalledOnce()
  })
})
