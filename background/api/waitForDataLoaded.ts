/*
 * Runs all checks at once, then pauses for `wait` before the next round. A `timeout` of 0 sets no
 * deadline, and a check that throws ends the polling.
 */
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { wait as pause } from '@shared/helpers/timingHelpers'

type Check = () => unknown

const isLoaded = (value: unknown): boolean => {
  if (value === false || value === null || value === undefined) return false
  // Empty arrays and plain objects count as not loaded, but 0 and '' as loaded.
  return Array.isArray(value) || isPlainObject(value) ? Object.keys(value).length > 0 : true
}

/** Polls until every check reports its data as loaded. */
export const waitForDataLoaded = async ({
  data,
  wait = 600,
  logName = '',
  timeout = 0,
}: {
  data: Check | Check[]
  wait?: number
  logName?: string
  timeout?: number
}): Promise<void> => {
  const checks = [data].flat()
  const deadline = timeout > 0 ? performance.now() + timeout : Infinity
  for (;;) {
    const values = await Promise.all(checks.map(async (check) => check()))
    // Compared before the values are: with a `wait` of 600 and a `timeout` of 1000, instant checks
    // run at 0, 600 and 1200, and the third round fails even if all is loaded.
    if (performance.now() >= deadline) throw new KelvraLocalError(`waitForDataLoaded: ${logName} timeout`)
    if (values.every(isLoaded)) return
    await pause(wait)
  }
}
