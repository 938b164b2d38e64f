/*
 * Drives createRevokeRun with a fake revoke and compares the progress and statuses it reports. In
 * the first three tests each turn stays open until the test ends it with an outcome, so the run
 * can be looked at in the middle of a turn. The last one answers at once and moves the clock
 * instead.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { createRevokeRun, type RevokeOutcome, type RevokeRunState } from './createRevokeRun'

/** A run whose transactions end as the test says, one after the other. */
function createRun(count: number) {
  // Indexes in the order they were tried; a repeated one shows a second attempt.
  const started: number[] = []
  const ends: ((outcome: RevokeOutcome) => void)[] = []
  let state: RevokeRunState | undefined
  const run = createRevokeRun({
    count,
    revoke: (index) => {
      started.push(index)
      return new Promise((resolve) => ends.push(resolve))
    },
    onChange: (next) => {
      state = next
    },
  })
  // Ends the oldest open turn. Waiting for setImmediate lets the pending promise callbacks run
  // first, so the run has kept the outcome and begun the next turn before the test looks.
  const end = async (outcome: RevokeOutcome) => {
    ends.shift()?.(outcome)
    await new Promise((resolve) => setImmediate(resolve))
  }
  return {
    run,
    started,
    end,
    // The run's progress comes first, then one status per transaction.
    look: () => [state?.progress, ...(state?.steps ?? []).map(({ status }) => status)],
  }
}

it('goes on after one that its token refuses, and sends none before its turn', async () => {
  const { run, started, end, look } = createRun(4)
  void run.start()
  // The second start finds the loop running and returns, so index 0 is tried once only.
  void run.start()
  expect(started).toEqual([0])
  await end({ kind: 'sent' })
  await end({ kind: 'refused', reason: 'No' })
  await end({ kind: 'needless' })
  expect(look()).toEqual(['InProgress', 'Pending', 'Failed', 'Skipped', 'Processing'])
  await end({ kind: 'sent' })
  expect(look()).toEqual(['Finished', 'Pending', 'Failed', 'Skipped', 'Pending'])
  expect(started).toEqual([0, 1, 2, 3])
})

it('pauses after the one that is being sent, and goes on with the next', async () => {
  const { run, started, end, look } = createRun(3)
  void run.start()
  run.pause()
  // The pause changes only the progress; the loop checks it after the open turn has ended.
  expect(look()).toEqual(['Paused', 'Processing', undefined, undefined])
  await end({ kind: 'sent' })
  // Once the loop has stopped, the next untouched transaction is marked Paused, and a later start
  // picks it up from there.
  expect(look()).toEqual(['Paused', 'Pending', 'Paused', undefined])
  void run.start()
  run.pause()
  // The user thinks better of it before the pause begins.
  void run.start()
  await end({ kind: 'sent' })
  expect(look()).toEqual(['InProgress', 'Pending', 'Pending', 'Processing'])
  expect(started).toEqual([0, 1, 2])
})

it('stands in front of one that something else holds up, until it is tried again or passed over', async () => {
  const { run, started, end, look } = createRun(3)
  void run.start()
  // Being too poor pauses the run, while the plain halt further down aborts it. Both leave the
  // step Paused, so the next start tries index 0 again.
  await end({ kind: 'halted', reason: 'Top up', isTooPoor: true })
  expect(look()).toEqual(['Paused', 'Paused', undefined, undefined])
  void run.start()
  await end({ kind: 'halted' })
  expect(look()).toEqual(['Aborted', 'Paused', undefined, undefined])
  void run.skip()
  await end({ kind: 'sent' })
  await end({ kind: 'sent' })
  expect(look()).toEqual(['Finished', 'Skipped', 'Pending', 'Pending'])
  expect(started).toEqual([0, 0, 1, 2])
})

it('tells the next turn that the phone slept in the one before, and no later one', async () => {
  // Only Date is faked, so promises settle as usual.
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const hour = getTimeDurationMs({ hour: 1 })
  const ages: number[] = []
  const run = createRevokeRun({
    count: 3,
    revoke: async (index, begunAt) => {
      ages.push(Date.now() - begunAt)
      // Turn 1 is told when turn 0 began, an hour back by the moved clock. Turn 2 is told when
      // turn 1 began, after the jump, so its age is 0.
      if (index === 0) vi.setSystemTime(Date.now() + hour)
      return { kind: 'sent' }
    },
    onChange: () => {},
  })
  await run.start()
  expect(ages).toEqual([0, hour, 0])
})
