type Moment = { time: number; uptime: number }

/** Now, by the clock and by the time since the start, which nobody can set back. In milliseconds. */
export const readMoment = (): Moment => ({ time: Date.now(), uptime: performance.now() })

/** How long ago that was: the time asleep counts, and a clock that was set back leaves the time awake. */
export const measureAge = ({ time, uptime }: Moment): number =>
  Math.max(Date.now() - time, performance.now() - uptime)
