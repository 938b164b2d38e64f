import { wait } from '@shared/helpers/timingHelpers'

/** Does a piece of work again and again, and only as long as there is any. */
export function createPolling({
  checkIsNeeded,
  run,
  intervalMs,
}: {
  checkIsNeeded: () => Promise<boolean>
  /** Must not fail. */
  run: () => Promise<unknown>
  intervalMs: number
}): { start: () => void } {
  let isRunning = false
  let isAsked = false

  const poll = async () => {
    while (isAsked) {
      isAsked = false
      while (await checkIsNeeded().catch(() => false)) {
        await wait(intervalMs)
        await run()
      }
    }
    isRunning = false
  }

  return {
    start: () => {
      isAsked = true
      if (isRunning) return
      isRunning = true
      void poll()
    },
  }
}
