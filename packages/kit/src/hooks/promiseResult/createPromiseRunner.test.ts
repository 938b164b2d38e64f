/*
 * Drives the runner with fake timers and a queue of prepared answers, then compares what it wrote
 * and how often it called the method. The cases cover overlapping calls, failures, lost focus,
 * polling and debouncing. Times add up over a test, so each `pass` goes on from where the one
 * before it stopped.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createPromiseRunner, type PromiseResultOptions } from './createPromiseRunner'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A mounted runner whose calls take as long as the test says. */
function setUp(options: PromiseResultOptions = {}) {
  const state: { result?: string; isLoading?: boolean; calls: number } = { calls: 0 }
  const runner = createPromiseRunner<string>({
    setResult: (result) => (state.result = result),
    setIsLoading: (isLoading) => (state.isLoading = isLoading),
  })
  const answers: (() => Promise<string>)[] = []
  const method = () => {
    state.calls += 1
    // With nothing queued by `after`, a call answers at once with its number, such as 'call 2'.
    return answers.shift()?.() ?? Promise.resolve(`call ${state.calls}`)
  }
  runner.update({ method, options })
  // Without this `run` would return before it calls the method.
  const unmount = runner.mount()
  const after = (ms: number, result: string | Error) =>
    answers.push(async () => {
      await new Promise((resolve) => setTimeout(resolve, ms))
      if (result instanceof Error) throw result
      return result
    })
  // The async variant also lets promises settle between timers, which the runner's awaits need.
  const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)
  return { runner, state, after, pass, unmount }
}

it('takes the result of the call that was started last', async () => {
  const { runner, state, after, pass } = setUp({ watchLoading: true })
  after(20, 'old')
  after(10, 'new')
  void runner.run()
  void runner.run()
  await pass(15)
  // 'new' settles at 10 ms and ends the loading, though 'old' is still under way until 20 ms.
  expect(state).toMatchObject({ result: 'new', isLoading: false })
  await pass(10)
  expect(state.result).toBe('new')
})

it('empties the result after a failure, but for one that comes too late', async () => {
  const { runner, state, after, pass } = setUp({ undefinedResultIfError: true })
  after(20, new Error('late'))
  after(10, 'new')
  void runner.run()
  void runner.run()
  await pass(30)
  // The failure of call 1 comes at 20 ms, after call 2 has written, so it may not empty the
  // result. Call 3 below is newer than the last write and does.
  expect(state.result).toBe('new')
  after(0, new Error('now'))
  void runner.run()
  await pass(1)
  expect(state.result).toBeUndefined()
})

it('passes a failure on and keeps the result', async () => {
  const { runner, state, after, pass } = setUp({ watchLoading: true })
  await runner.run()
  after(0, new Error('No answer'))
  // The expectation is attached before time moves on, so the rejection already has a handler when
  // it comes.
  const failure = expect(runner.run()).rejects.toThrow('No answer')
  await pass(1)
  await failure
  expect(state).toMatchObject({ result: 'call 1', isLoading: false })
})

it('does nothing for a page that is away, and makes up for it', async () => {
  const { runner, state, after, pass } = setUp()
  after(10, 'dropped')
  void runner.restart()
  runner.setFocused(false)
  await pass(10)
  // The call was started in focus, but its answer came while the page was away, so it is dropped
  // and noted as missed.
  expect(state).toEqual({ calls: 1 })
  await runner.restart()
  expect(state.calls).toBe(1)
  await runner.run({ alwaysSetState: true })
  expect(state.result).toBe('call 2')
  // `run` doesn't clear the missed run, even when it writes a result; only `restart` does.
  expect(runner.setFocused(true)).toBe(true)
  await runner.restart()
  runner.setFocused(false)
  // The restart above left nothing missed, so coming back asks for no run. With the second
  // argument, below, coming back is enough.
  expect(runner.setFocused(true)).toBe(false)
  runner.setFocused(false)
  expect(runner.setFocused(true, true)).toBe(true)

  runner.setFocused(false)
  await runner.restart()
  runner.update({ options: { checkIsFocused: false } })
  // The page is still away, but focus is no longer required, so the missed run is due.
  expect(runner.setFocused(false)).toBe(true)
})

it('polls from the end of each run, while somebody sees it', async () => {
  const { runner, state, after, pass, unmount } = setUp({ pollingInterval: 100 })
  after(50, 'slow')
  void runner.restart()
  await pass(140)
  // The slow run ends at 50 ms and the next starts 100 ms later, at 150. At 140 there is still one
  // call, at 160 there are two.
  expect(state.calls).toBe(1)
  await pass(20)
  expect(state.calls).toBe(2)
  runner.setSeen(false)
  await pass(1000)
  expect(state.calls).toBe(2)
  runner.setSeen(true)
  await pass(1)
  expect(state.calls).toBe(3)
  // One chain, however often the dependencies change.
  void runner.restart()
  void runner.restart()
  await pass(101)
  // Three calls so far, one for each restart, and one poll from the newest chain make six. The
  // older chains end without a further call.
  expect(state.calls).toBe(6)
  unmount()
  await pass(1000)
  expect(state.calls).toBe(6)
})

it('runs once for calls that follow each other fast', async () => {
  const onIsLoadingChange = vi.fn()
  const { runner, state, pass } = setUp({ debounced: 100, onIsLoadingChange })
  void runner.run()
  await pass(60)
  void runner.run()
  await pass(60)
  // At 120 ms the first wait is over, but a second call has replaced it, so nothing ran. Loading
  // is told from the first call on. The second wait ends at 160 ms.
  expect([state.calls, onIsLoadingChange.mock.lastCall]).toEqual([0, [true]])
  await pass(60)
  expect([state.calls, onIsLoadingChange.mock.lastCall]).toEqual([1, [false]])
})
