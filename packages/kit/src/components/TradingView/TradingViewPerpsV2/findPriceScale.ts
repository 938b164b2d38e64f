/*
 * Takes a price scale from the current mid price, else from the store, else from a fixed fallback.
 * Only when the first two are both missing does it wait for a price.
 */
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { calculateDisplayPriceScale } from '@shared/perps/prices'

const POLL_MS = 200
const LONGEST_POLL_MS = getTimeDurationMs({ seconds: 3 })
const FALLBACK_PRICE_SCALE = 100

/** How many steps of the chart's axis are in 1: by today's price, else as it was known last. */
export async function findPriceScale({
  getMidPrice,
  readStored,
  store,
}: {
  getMidPrice: () => string | undefined
  readStored: () => Promise<number | undefined>
  store: (priceScale: number) => Promise<void>
}): Promise<number> {
  let midPrice = getMidPrice()
  const stored = midPrice === undefined ? await readStored().catch(() => undefined) : undefined
  if (midPrice === undefined && stored === undefined) {
    const end = performance.now() + LONGEST_POLL_MS
    // A price that comes after 1 s ends the wait there; without one it ends after about 3 s, and
    // the fallback of 100 is given.
    while (midPrice === undefined && performance.now() < end) {
      await wait(POLL_MS)
      midPrice = getMidPrice()
    }
  }
  if (midPrice === undefined) return stored ?? FALLBACK_PRICE_SCALE
  const priceScale = calculateDisplayPriceScale(midPrice)
  // A failed write is swallowed, as the scale is known already and the caller waits for it.
  await store(priceScale).catch(() => undefined)
  return priceScale
}
