const windowMs = 1000

/** Lets through so many a second: a site that talks without end would keep the wallet from all else. */
export function createRateLimit(most: number): () => boolean {
  let start = 0
  let count = 0
  return () => {
    const now = performance.now()
    if (now - start >= windowMs) {
      start = now
      count = 0
    }
    return ++count <= most
  }
}
