import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { AmountTerms } from './AmountTerms'
import { toSats } from '@kit/components/SatsForm/lightningUnits'

/** What can't be read stays so, and is refused by whoever signs. It must not turn into 0. */
const readTyped = (amount: string) => toDecimal(amount || '0')

/**
 * The amount that is sent, in token units. For a value it is rounded up, so that the recipient gets no less than was
 * typed, but never beyond what can be spent.
 */
export function toTokenAmount({
  amount,
  isFiat,
  lightningUnit,
  tokenDetails,
}: AmountTerms & { amount: string }): string {
  if (!isFiat) return readTyped(toSats(amount, lightningUnit)).toFixed()
  const price = toDecimalOr(0, tokenDetails?.price)
  if (!tokenDetails || !price.gt(0)) return '0'
  const converted = readTyped(amount)
    .div(price)
    .decimalPlaces(tokenDetails.info.decimals, BigNumber.ROUND_CEIL)
  return BigNumber.min(converted, toDecimalOr(0, tokenDetails.balanceParsed)).toFixed()
}
