/** Around pressable things that are drawn small. */
export const NATIVE_HIT_SLOP = { top: 8, left: 8, right: 8, bottom: 8 }

/** What a finger needs, in points each way. */
const leastTarget = 44

/** What a pressable thing of that many points lacks on each side. */
export const slopFor = (points: number): number => Math.max(0, (leastTarget - points) / 2)
