import { numberFormat } from '@shared/numbers/numberFormat'
import { writeBalance } from '@shared/numbers/writeBalance'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { AmountTerms } from './AmountTerms'
import { fromSats } from '@kit/components/SatsForm/lightningUnits'
import { toTokenAmount } from './toTokenAmount'

/** The other side of a typed amount: its value, or the amount for a value. `amount` is for the eye. */
export function getLinkedAmount(typed: AmountTerms & { amount: string; currency?: string }): {
  amount: string
  originalAmount: string
} {
  const price = toDecimalOr(0, typed.tokenDetails?.price)
  const tokenAmount = toTokenAmount(typed)
  const originalAmount = typed.isFiat
    ? fromSats(tokenAmount, typed.lightningUnit)
    : toDecimalOr(0, tokenAmount).times(price).toFixed()
  const amount = typed.isFiat
    ? writeBalance(originalAmount)
    : numberFormat(originalAmount, { formatter: 'value', formatterOptions: { currency: typed.currency } })
  return { amount, originalAmount }
}
