import { KelvraLocalError } from '@shared/errors'
import { wait as pause } from '@shared/helpers/timingHelpers'

type Check = () => unknown

const isLoaded = (value: unknown): boolean => {
  if (value === false || value == null) return false
  if (Array.isArray(value)) return value.length > 0
  const isPlain = typeof value === 'object' && Object.getPrototypeOf(value) === Object.prototype
  return !isPlain || Object.keys(value).length > 0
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
  const deadline = timeout > 0 ? Date.now() + timeout : Infinity
  for (;;) {
    const values = await Promise.all(checks.map(async (check) => check()))
    if (Date.now() >= deadline) throw new KelvraLocalError(`waitForDataLoaded: ${logName} timeout`)
    if (values.every(isLoaded)) return
    await pause(wait)
  }
}
