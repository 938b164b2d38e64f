import { wait, waitByClock } from '@shared/helpers/timingHelpers'
import { createGate } from './createGate'

export type PromiseResultOptions = {
  /** Keeps `isLoading` up to date. */
  watchLoading?: boolean
  /** Milliseconds for which a settled run still counts as loading. */
  loadingDelay?: number
  checkIsMounted?: boolean
  /** Nothing is called or written while the page is away; it is made up for when the page is back. */
  checkIsFocused?: boolean
  undefinedResultIfError?: boolean
  undefinedResultIfReRun?: boolean
  /** Skips both checks. */
  alwaysSetState?: boolean
  /** Milliseconds from the end of one run to the next. Waits while nobody sees the page. */
  pollingInterval?: number
  revalidateOnFocus?: boolean
  revalidateOnReconnect?: boolean
  /** Milliseconds; of calls that follow each other faster only the last runs. */
  debounced?: number
  onIsLoadingChange?: (isLoading: boolean) => void
}

export type RunOptions = { alwaysSetState?: boolean }

/** Only the newest polling chain goes on. */
type Run = RunOptions & { chain?: number }

type Latest<Result> = { method?: () => Promise<Result> | Result; options: PromiseResultOptions }

/** Runs the newest method. Of overlapping calls only the one that was started last gives the result. */
export function createPromiseRunner<Result>({
  setResult,
  setIsLoading,
}: {
  setResult: (result: Result | undefined) => void
  setIsLoading: (isLoading: boolean) => void
}) {
  let latest: Latest<Result> = { options: {} }
  let isMounted = false
  let isFocused = true
  let hasMissedRun = false
  let startedCalls = 0
  let lastWrittenCall = 0
  let chain = 0
  let debouncedCalls = 0
  const seen = createGate()

  /** Notes what is refused for a page that is away. */
  function mayWrite(run: RunOptions): boolean {
    const { alwaysSetState, checkIsMounted = true, checkIsFocused = true } = latest.options
    if (alwaysSetState || run.alwaysSetState) return true
    if (checkIsMounted && !isMounted) return false
    if (!checkIsFocused || isFocused) return true
    hasMissedRun = true
    return false
  }

  function tellLoading(isLoading: boolean) {
    latest.options.onIsLoadingChange?.(isLoading)
    if (latest.options.watchLoading) setIsLoading(isLoading)
  }

  function write(call: number, result: Result | undefined) {
    lastWrittenCall = call
    setResult(result)
  }

  async function callMethod(run: Run) {
    if (latest.options.undefinedResultIfReRun) setResult(undefined)
    tellLoading(true)
    const call = ++startedCalls
    try {
      const result = await latest.method?.()
      if (call === startedCalls && mayWrite(run)) write(call, result)
    } catch (error) {
      if (!latest.options.undefinedResultIfError) throw error
      if (call > lastWrittenCall && mayWrite(run)) write(call, undefined)
    }
  }

  async function poll(run: Run, pollingInterval: number) {
    await waitByClock(pollingInterval)
    await seen.opened()
    if (run.chain === chain) void runNow(run)
  }

  async function runNow(run: Run): Promise<void> {
    if (!isMounted) return
    const { pollingInterval } = latest.options
    try {
      if (mayWrite(run)) await callMethod(run)
    } finally {
      const { loadingDelay, watchLoading } = latest.options
      if (loadingDelay && watchLoading) await wait(loadingDelay)
      if (mayWrite(run)) tellLoading(false)
      if (pollingInterval && run.chain === chain) await poll(run, pollingInterval)
    }
  }

  async function runDebounced(run: Run, ms: number): Promise<void> {
    if (mayWrite(run)) tellLoading(true)
    const call = ++debouncedCalls
    await wait(ms)
    if (call === debouncedCalls) await runNow(run)
  }

  function start(run: Run): Promise<void> {
    const { debounced } = latest.options
    return debounced ? runDebounced(run, debounced) : runNow(run)
  }

  return {
    run: (options?: RunOptions) => start({ alwaysSetState: options?.alwaysSetState }),
    /** Ends the polling so far and starts anew. */
    restart() {
      hasMissedRun = false
      chain += 1
      return start({ chain })
    },
    update: (next: Latest<Result>) => {
      latest = next
    },
    mount() {
      isMounted = true
      return () => {
        isMounted = false
        chain += 1
      }
    },
    /** Answers whether a new result is due: the page is back, or no longer has to be. */
    setFocused(next: boolean, isRenewed = false): boolean {
      const isBack = next && !isFocused
      isFocused = next
      const mayRun = next || latest.options.checkIsFocused === false
      return (mayRun && hasMissedRun) || (isBack && isRenewed)
    },
    /** Polling waits for it. */
    setSeen: seen.set,
  }
}
