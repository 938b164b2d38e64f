import { BASE_FEE, COMPUTE_UNIT_PRICE_DECIMALS } from '../transactions/computeBudget'
import { limitSpread } from '../transactions/pickComputeUnitLimit'

const unit = 10n ** BigInt(COMPUTE_UNIT_PRICE_DECIMALS)

/**
 * The compute units at which the fee is all that a payment leaves. Each payment uses another number of them, so that what
 * is left after a fee that was shown before would otherwise be a little too much, or too little.
 */
export function findEmptyingLimit({
  rest,
  least,
  prices,
}: {
  /** In lamports, before the fee. */
  rest: bigint
  /** What the payment needs. */
  least: number
  /** Of a compute unit, in millionths of a lamport. The first one that fits counts. */
  prices: bigint[]
}): number | undefined {
  const priority = rest - BigInt(BASE_FEE)
  if (priority < 0n) return undefined
  const limits = prices.map((price) => {
    const limit = price > 0n ? (priority * unit) / price : BigInt(least)
    return (price * limit + unit - 1n) / unit === priority ? Number(limit) : 0
  })
  return limits.find((limit) => limit >= least && limit < least + limitSpread)
}
