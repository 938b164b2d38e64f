import BigNumber from 'bignumber.js'

/** What came together between two moments, evenly. In seconds. */
export type Growth = { from: number; to: number; amount: BigNumber }

const day = 86_400

/** All of it, and the part of the last 24 hours. */
export const measureGrowth = ({ growths, now }: { growths: readonly Growth[]; now: number }) => {
  const inDay = growths.map(({ from, to, amount }) => {
    const counted = Math.min(to, now) - Math.max(from, now - day)
    return counted <= 0 ? 0 : amount.times(counted).div(to - from)
  })
  return {
    earned: BigNumber.sum(0, ...growths.map(({ amount }) => amount)),
    earnedInDay: BigNumber.sum(0, ...inDay),
  }
}
