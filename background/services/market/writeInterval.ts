/** Minutes are told from months by their letter's case. */
export const writeInterval = (interval: string): string =>
  /[msS]$/.test(interval) ? interval.toLowerCase() : interval.toUpperCase()
