import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { findAmountProblem } from './findAmountProblem'

/** Why an amount can't be paid, as a text of the app. An empty field lacks nothing, nor does an unknown balance. */
export function findPaymentProblem({
  amount,
  decimals,
  balance,
}: {
  amount: string
  decimals: number | undefined
  balance?: string
}): ETranslations | undefined {
  if (amount === '') return undefined
  const isTooMuch = balance !== undefined && toDecimal(amount).gt(toDecimal(balance))
  return (
    findAmountProblem(amount, decimals) ??
    (isTooMuch ? ETranslations.swap_page_button_insufficient_balance : undefined)
  )
}
