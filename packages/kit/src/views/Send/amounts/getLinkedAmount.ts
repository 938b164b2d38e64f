import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import { fiatDecimals, type AmountTerms } from './AmountTerms'
import { getFormattedNumber } from './getFormattedNumber'
import { fromSats } from '@kit/components/SatsForm/lightningUnits'
import { toTokenAmount } from './toTokenAmount'

/** The other side of a typed amount: its value, or the amount for a value. `amount` is for the eye. */
export function getLinkedAmount(typed: AmountTerms & { amount: string }): {
  amount: string
  originalAmount: string
} {
  const price = toDecimalOr(0, typed.tokenDetails?.price)
  const tokenAmount = toTokenAmount(typed)
  const originalAmount = typed.isFiat
    ? fromSats(tokenAmount, typed.lightningUnit)
    : toDecimalOr(0, tokenAmount).times(price).toFixed()
  return { amount: getFormattedNumber(originalAmount, { decimal: fiatDecimals }) ?? '0', originalAmount }
}
