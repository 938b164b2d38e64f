/** In a row. Fewer messages than that aren't why all else comes late. */
const fewMessages = 5
/** Nobody minds that. */
const shortMs = 200
/** A phone that slept meanwhile wasn't kept busy. */
const longestMs = 2000

/**
 * Told of each message, says whether they leave time for all else. What a message takes before the page hears of it can't
 * be seen, so this sends one of its own now and then, and looks when it comes.
 */
export function createLagLimit(mostMs: number): () => boolean {
  const { port1, port2 } = new MessageChannel()
  let lateMs = 0
  let count = 0
  let sentAt = 0
  let isPayingBack = false
  /** Many an honest site reads a lot at once, and then leaves the page its time for some seconds. */
  const payBack = (idle: IdleDeadline) => {
    lateMs = Math.max(0, lateMs - idle.timeRemaining())
    isPayingBack = lateMs > 0
    if (isPayingBack) requestIdleCallback(payBack)
  }
  port1.addEventListener('message', () => {
    const lagMs = performance.now() - sentAt
    lateMs = count >= fewMessages && lagMs > shortMs ? lateMs + Math.min(lagMs, longestMs) : 0
    count = 0
    if (lateMs === 0 || isPayingBack) return
    isPayingBack = true
    requestIdleCallback(payBack)
  })
  port1.start()
  return () => {
    if (count === 0) {
      sentAt = performance.now()
      port2.postMessage(undefined)
    }
    count += 1
    return lateMs <= mostMs
  }
}
