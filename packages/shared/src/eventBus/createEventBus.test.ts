/*
 * Checks which listeners hear an event, how they are taken away and where their failures go. Each
 * test makes its own bus and error spy, so no listener carries over to the next test. Listeners
 * are called before `emit` returns, so only the reported failures have to be waited for.
 */
import { describe, expect, it, vi } from 'vitest'
import { createEventBus } from './createEventBus'

const createBus = () => {
  const onListenerError = vi.fn()
  return {
    onListenerError,
    bus: createEventBus<{ renamed: { id: string }; cleared: undefined }>({ onListenerError }),
  }
}

describe('createEventBus', () => {
  it('hands each event to all who listen for its name at that time', () => {
    const { bus } = createBus()
    const [first, second, other] = [vi.fn(), vi.fn(), vi.fn()]
    // Nobody listens yet, so neither spy may record this payload later.
    bus.emit('renamed', { id: 'too early' })
    bus.on('renamed', first)
    bus.on('renamed', second)
    bus.on('cleared', other)
    bus.emit('renamed', { id: 'a' })
    bus.off('renamed', first)
    bus.emit('renamed', { id: 'b' })

    expect(first.mock.calls).toEqual([[{ id: 'a' }]])
    expect(second.mock.calls).toEqual([[{ id: 'a' }], [{ id: 'b' }]])
    expect(other).not.toHaveBeenCalled()
  })

  it('takes away only the given listener, and only as often as asked', () => {
    const { bus } = createBus()
    const [shared, stranger] = [vi.fn(), vi.fn()]
    bus.on('cleared', shared)
    bus.on('cleared', shared)
    // It was never added, so `indexOf` gives -1 and nothing is removed. Without that check,
    // splicing at -1 would drop the last entry.
    bus.off('cleared', stranger)
    bus.off('cleared', shared)
    bus.emit('cleared')
    expect(shared).toHaveBeenCalledTimes(1)
  })

  it('still calls everyone when a listener leaves or joins during the event', () => {
    const { bus } = createBus()
    const [last, late] = [vi.fn(), vi.fn()]
    // `on` and `off` put a new array in place while `emit` still walks the old one, so `last` is
    // called and `late` isn't.
    bus.on('cleared', () => {
      bus.off('cleared', last)
      bus.on('cleared', late)
    })
    bus.on('cleared', last)
    bus.emit('cleared')
    expect([last, late].map((listener) => listener.mock.calls.length)).toEqual([1, 0])
  })

  it('keeps failures of listeners, thrown at once or later, from the emitter and the others', async () => {
    const { bus, onListenerError } = createBus()
    const last = vi.fn()
    const [atOnce, later] = [new Error('at once'), new Error('later')]
    bus.on('cleared', () => {
      throw atOnce
    })
    bus.on('cleared', () => Promise.reject(later))
    bus.on('cleared', last)
    bus.emit('cleared')
    expect(last).toHaveBeenCalledTimes(1)
    // Failures arrive through rejected promises, after `emit` has returned.
    await vi.waitFor(() => expect(onListenerError).toHaveBeenCalledTimes(2))
    expect(onListenerError.mock.calls.flat()).toEqual(expect.arrayContaining([atOnce, later]))
  })
})
