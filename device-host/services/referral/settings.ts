/** The lowest first. Rates are in percent of what friends pay and earn. */
export const levels = [
  { level: 1, requiredWallets: 0, rebate: 20, discount: 10, colour: '#8a6d3b' },
  { level: 2, requiredWallets: 3, rebate: 30, discount: 10, colour: '#6b7480' },
  { level: 3, requiredWallets: 10, rebate: 40, discount: 10, colour: '#b8860b' },
] as const

export type Level = (typeof levels)[number]

/** From one payout to the next. `PAYOUT_SECONDS` sets it for a test. */
export const readPayoutPeriod = (): number => Number(process.env.PAYOUT_SECONDS || 3600) * 1000

/** In dollars. Less waits for more. */
export const smallestPayout = 0.001

export const findLevel = (referredWallets: number): Level =>
  levels.findLast(({ requiredWallets }) => referredWallets >= requiredWallets) ?? levels[0]
