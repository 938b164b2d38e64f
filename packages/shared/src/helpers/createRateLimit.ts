const windowMs = 1000

/**
 * Lets through so many a second: a site that talks without end would keep the wallet from all else. A timer ends the
 * second, and not the clock: a wallet that gets to nothing else handles few messages a second, which are too many then.
 */
export function createRateLimit(most: number): () => boolean {
  let count = 0
  return () => {
    if (count === 0) {
      setTimeout(() => {
        count = 0
      }, windowMs)
    }
    return ++count <= most
  }
}
