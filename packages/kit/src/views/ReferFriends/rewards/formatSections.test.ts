/*
 * Checks that sections follow local calendar days and the order of first appearance, not the order
 * of neighbours.
 */
import { expect, it } from 'vitest'
import { formatSections } from './formatSections'

it('gathers records by the user’s own days, also when others stand between them', () => {
  // Built from local date parts, so midnight falls between the first two wherever the test runs.
  const beforeMidnight = new Date(2025, 2, 7, 23, 59).toISOString()
  const afterMidnight = new Date(2025, 2, 8, 0, 1).toISOString()
  const morning = new Date(2025, 2, 7, 8, 0).toISOString()
  const sections = formatSections(
    [beforeMidnight, afterMidnight, morning].map((createdAt) => ({ createdAt })),
  )
  expect(sections.map(({ data }) => data.map(({ createdAt }) => createdAt))).toEqual([
    [beforeMidnight, morning],
    [afterMidnight],
  ])
})
