import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'

export type AmountLimits = {
  /** What there is to deposit, or to take back. */
  balance: string
  minAmount?: string
  maxAmount?: string
}

/** What is missing before an amount can be ordered, as the button says it. Amounts are in token units. */
export function findOrderProblem({
  amount,
  balance,
  minAmount,
  maxAmount,
  token: { symbol, decimals },
}: AmountLimits & { amount: string; token: { symbol: string; decimals: number } }):
  | { id: ETranslations; values?: Record<string, string> }
  | undefined {
  const unreadable = amount && findAmountProblem(amount, decimals)
  if (unreadable) return { id: unreadable }
  const wanted = toDecimal(amount)
  if (!wanted.gt(0)) return { id: ETranslations.swap_page_button_enter_amount }
  if (wanted.gt(toDecimal(balance))) return { id: ETranslations.earn_insufficient_balance }
  if (minAmount && wanted.lt(toDecimal(minAmount))) {
    return { id: ETranslations.earn_at_least, values: { amount: formatWholeAmount(minAmount), symbol } }
  }
  if (maxAmount && wanted.gt(toDecimal(maxAmount))) {
    return { id: ETranslations.earn_at_most, values: { amount: formatWholeAmount(maxAmount), symbol } }
  }
  return undefined
}
