/** Now, by the clock and by the time since the start, which nobody can set back. In milliseconds. */
export const readMoment = () => ({ time: Date.now(), uptime: performance.now() })
