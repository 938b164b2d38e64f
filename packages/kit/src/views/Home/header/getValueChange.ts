import type { BigNumber } from 'bignumber.js'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'

type Change = { amount: BigNumber; percent: BigNumber }

/** How much more the tokens are worth than a day ago; missing where that can't be said. */
export function getValueChange({
  tokens,
  map,
}: {
  tokens: readonly AccountToken[]
  map: AccountTokenMap
}): Change | undefined {
  let now = toDecimalOr(0, 0)
  let before = now
  for (const { $key } of tokens) {
    const { fiatValue, price24h } = map[$key] ?? {}
    const value = toDecimalOr(0, fiatValue)
    const factor = toDecimalOr(0, price24h).div(100).plus(1)
    // What has lost everything was worth nobody knows how much.
    if (factor.lte(0)) continue
    now = now.plus(value)
    before = before.plus(value.div(factor))
  }
  if (before.isZero()) return undefined
  const amount = now.minus(before)
  return { amount, percent: amount.div(before).times(100) }
}
