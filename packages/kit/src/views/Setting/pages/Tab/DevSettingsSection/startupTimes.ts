/** Milliseconds. Points in time count from 1970, durations from the moment at which the page was asked for. */
const readEntry = (read: (entry: PerformanceNavigationTiming) => number): number => {
  const [entry] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  // Without a navigation entry the answer is 0, not an error.
  return entry ? Math.round(read(entry)) : 0
}
/**
 * The first mark of a name counts, so setting it again changes nothing here. A mark that hasn't
 * been set reads as 0.
 */
const readMark = (name: string): number =>
  Math.round(performance.getEntriesByName(name, 'mark')[0]?.startTime ?? 0)

/**
 * A `timeOrigin` of 1700000000000.4 and a duration of 850 give 1700000000850.
 */
const toPointInTime = (duration: number) => Math.round(performance.timeOrigin) + duration

export const getStartupTimeAt = async () => toPointInTime(0)
export const getBundleStartTime = async () => readEntry(({ domInteractive }) => domInteractive)
export const getJSReadyTime = async () => readMark('app-will-mount')
export const getUIVisibleTime = async () => readMark('app-visible')
export const getJSReadyTimeAt = async () => toPointInTime(await getJSReadyTime())
export const getUIVisibleTimeAt = async () => toPointInTime(await getUIVisibleTime())
/**
 * A ready mark at 900 and `domInteractive` at 400 give 500.
 */
export const getJsReadyFromPerformanceNow = async () =>
  (await getJSReadyTime()) - (await getBundleStartTime())
export const getUIVisibleFromPerformanceNow = async () =>
  (await getUIVisibleTime()) - (await getBundleStartTime())
