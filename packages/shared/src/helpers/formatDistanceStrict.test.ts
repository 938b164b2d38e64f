import { expect, it } from 'vitest'
import { formatDistanceStrict } from './formatDistanceStrict'
import { getTimeDurationMs } from './timingHelpers'

it.each([
  [{ seconds: -0.5 }, '0 seconds', '0 seconds ago'],
  [{ minute: -59, seconds: -59 }, '59 minutes', '59 minutes ago'],
  [{ hour: 1 }, '1 hour', 'in 1 hour'],
  [{ day: -45 }, '1 month', '1 month ago'],
  [{ day: 800 }, '2 years', 'in 2 years'],
])('names %o', (duration, plain, withSuffix) => {
  const now = Date.UTC(2026, 0, 8)
  const date = now + getTimeDurationMs(duration)
  expect(formatDistanceStrict(date, now)).toBe(plain)
  expect(formatDistanceStrict(date, now, true)).toBe(withSuffix)
})
