/*
 * Checks the countdown's text at set times.
 */
import { expect, it } from 'vitest'
import { formatFundingCountdown } from './useFundingCountdown'

// The last is 10:15:30.25 in UTC: 2669.75 seconds are left, cut to 44:29.
it.each([
  ['2026-01-01T10:59:59.500Z', '00:00'],
  ['2026-01-01T10:00:00.000Z', '60:00'],
  ['2026-01-01T15:45:30.250+05:30', '44:29'],
])('counts from %s down to the full hour in UTC', (now, text) => {
  expect(formatFundingCountdown(Date.parse(now))).toBe(text)
})
