/*
 * Sums one token value into another, field by field, and marks the total when a part of it has no
 * price.
 */
import type { AccountTokenValue } from '@shared/types/serverToken'
import { lacksPrice } from './lacksPrice'
import { toDecimalOr } from './toDecimalOr'

const summedFields = [
  'balance',
  'balanceParsed',
  'fiatValue',
  'frozenBalance',
  'frozenBalanceParsed',
  'frozenBalanceFiatValue',
  'totalBalance',
  'totalBalanceParsed',
  'totalBalanceFiatValue',
] as const

/** Adds the source's amounts to the target itself. */
export function addTokenValue({
  target,
  source,
}: {
  target: AccountTokenValue
  source: AccountTokenValue
}): void {
  // Must come before the price is copied below, after which the target could pass for priced.
  if (lacksPrice(target) || lacksPrice(source)) target.hasUnpricedPart = true
  // Negated so that a missing price, which becomes NaN, is replaced just as 0 is.
  if (!(Number(target.price) > 0)) {
    const { price, price24h } = source
    Object.assign(target, { price, price24h })
  }
  for (const field of summedFields) {
    target[field] = toDecimalOr(0, target[field]).plus(toDecimalOr(0, source[field])).toFixed()
  }
}
