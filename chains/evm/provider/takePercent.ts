/** Rounds halves up. */
export const takePercent = (percent: bigint, value: bigint): bigint => (value * percent + 50n) / 100n
