import { createIntervalSuspension } from './createIntervalSuspension'
import { measureAge, readMoment } from './readMoment'

const unitMs = {
  seconds: 1000,
  minute: 60_000,
  hour: 3_600_000,
  day: 86_400_000,
  month: 30 * 86_400_000,
  year: 365 * 86_400_000,
}

type Duration = { [Unit in keyof typeof unitMs]?: number }

export function getTimeDurationMs(duration: Duration): number {
  const { seconds = 0, minute = 0, hour = 0, day = 0, month = 0, year = 0 } = duration
  return (
    seconds * unitMs.seconds +
    minute * unitMs.minute +
    hour * unitMs.hour +
    day * unitMs.day +
    month * unitMs.month +
    year * unitMs.year
  )
}

export function wait(ms: number): Promise<void> {
  return new Promise((resolve) => {
    setTimeout(resolve, ms)
  })
}

const lookMs = 1000

/**
 * Like `setTimeout`, but the time for which the phone slept counts, too: timers stand still meanwhile, and a long one
 * would go on where it stood. Gives what ends it.
 */
export function runAfter(ms: number, run: () => void): () => void {
  const begunAt = readMoment()
  const look = () => {
    if (measureAge(begunAt) < ms) return
    end()
    run()
  }
  const [timer, looking] = [setTimeout(look, ms), setInterval(look, lookMs)]
  const end = () => {
    clearTimeout(timer)
    clearInterval(looking)
  }
  return end
}

/** The same to be awaited. */
export const waitByClock = (ms: number): Promise<void> =>
  new Promise((resolve) => {
    runAfter(ms, resolve)
  })

/** Runs the function on a later timer turn, so that the caller's own work comes first. */
export async function setTimeoutPromised<Result>(
  run: () => Result | Promise<Result>,
  ms = 0,
): Promise<Result> {
  await wait(ms)
  return run()
}

export const {
  /** Once, at start-up: timers started before it can't be suspended. */
  install: interceptTimerWithDisable,
  suspend: disableSetInterval,
  resume: enableSetInterval,
} = createIntervalSuspension({ timers: globalThis })
