/*
 * Tests the range arithmetic and that the stages join up.
 */
import { expect, it } from 'vitest'
import { calculateProgressInRange, installStages } from './installStages'

it('fills the stretch of a stage, and the whole in the order of the stages', () => {
  const range = { startAt: 20, maxAt: 60 }
  const progress = [undefined, 0, 50, 100, 150]
  expect(progress.map((currentProgress) => calculateProgressInRange({ ...range, currentProgress }))).toEqual([
    20, 20, 40, 60, 60,
  ])
  const [first, ...others] = Object.values(installStages)
  // A gap or overlap turns `end` into 0, where no later stage starts, so it can't reach 99.
  expect(others.reduce((end, { startAt, maxAt }) => (startAt === end ? maxAt : 0), first.maxAt)).toBe(99)
})
