import { wait } from './timingHelpers'

/** Runs a task again after a failure, each time after a longer wait. In the end the last failure is thrown. */
export async function retry<Result>({
  run,
  retries,
  firstWaitMs,
  growth = 2,
  shouldRetry = () => true,
  onFailure,
}: {
  run: () => Result | Promise<Result>
  /** Attempts after the first one. */
  retries: number
  firstWaitMs: number
  /** How many times as long each wait is as the one before. */
  growth?: number
  shouldRetry?: (error: unknown) => boolean | Promise<boolean>
  onFailure?: (error: unknown) => void
}): Promise<Result> {
  for (let attempt = 0; ; attempt += 1) {
    try {
      return await run()
    } catch (error) {
      onFailure?.(error)
      if (attempt >= retries || !(await shouldRetry(error))) throw error
      await wait(firstWaitMs * growth ** attempt)
    }
  }
}
