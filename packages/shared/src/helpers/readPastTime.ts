import { getTimeDurationMs } from './timingHelpers'

/** Clocks differ by a little. */
const mostAheadMs = getTimeDurationMs({ day: 1 })

const liesAhead = (time: number) => time > Date.now() + mostAheadMs

/** When something has happened, as somebody else tells it. A time that lies ahead was told by a wrong clock: it is none. */
export const readPastTime = (time: number | undefined): number | undefined =>
  time && !liesAhead(time) ? time : undefined

/** For sorting. What lies ahead comes last, or it would stay on top for ever. */
export const newestFirst =
  <Item>(timeOf: (item: Item) => number | undefined) =>
  (one: Item, other: Item): number => {
    const [a, b] = [timeOf(one) || 0, timeOf(other) || 0]
    return Number(liesAhead(a)) - Number(liesAhead(b)) || b - a
  }
