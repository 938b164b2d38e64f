import type { AccountTokenValue } from '@shared/types/serverToken'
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
  for (const field of summedFields) {
    target[field] = toDecimalOr(0, target[field]).plus(toDecimalOr(0, source[field])).toFixed()
  }
}
