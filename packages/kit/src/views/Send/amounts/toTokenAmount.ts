import { BigNumber } from 'bignumber.js'
import { toDecimal } from '@shared/numbers/toDecimal'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { AmountTerms } from './AmountTerms'
import { toSats } from '@kit/components/SatsForm/lightningUnits'

/** What can't be read stays so, and is refused by whoever signs. It must not turn into 0. */
const readTyped = (amount: string) => toDecimal(amount || '0')

/**
 * The amount that is sent, in token units. For a value it is rounded up, so that the recipient gets no less than was
 * typed, but not beyond what can be spent. A value that the balance isn't worth stays too much, and is refused: not the
 * one that it reads as, though that may be half a cent more.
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
  const { info, fiatValue, balanceParsed } = tokenDetails
  const value = readTyped(amount)
  const exact = value.div(price)
  const converted = exact.decimalPlaces(info.decimals, BigNumber.ROUND_CEIL)
  const balance = toDecimalOr(0, balanceParsed)
  const worth = toDecimalOr(0, fiatValue)
  const isShort =
    value.gt(BigNumber.max(worth, worth.decimalPlaces(2, BigNumber.ROUND_HALF_UP))) &&
    exact.decimalPlaces(info.decimals, BigNumber.ROUND_FLOOR).gt(balance)
  return (isShort ? converted : BigNumber.min(converted, balance)).toFixed()
}
