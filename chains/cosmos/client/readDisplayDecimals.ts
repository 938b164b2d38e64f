import { readFields } from '@shared/helpers/readFields'

/**
 * How far the unit in which people count a coin is from its smallest one. The chain often knows the smallest one alone,
 * which says nothing.
 */
export function readDisplayDecimals(answer: unknown): number | undefined {
  const { display, denom_units: units } = readFields(readFields(answer).metadata)
  const unit = Array.isArray(units) ? units.map(readFields).find(({ denom }) => denom === display) : undefined
  return Number(unit?.exponent) || undefined
}
