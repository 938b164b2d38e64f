import { toDecimal } from '@shared/numbers/toDecimal'

/** An amount that nobody can read is none: what is compared with it is refused. */
export function countUnits(amount: string, decimals: number): bigint {
  const units = toDecimal(amount).shiftedBy(decimals)
  return units.isFinite() ? BigInt(units.toFixed(0)) : 0n
}
