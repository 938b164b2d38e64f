import { ETranslations } from '@shared/locale/ETranslations'
import { readAmountText } from '@shared/numbers/readAmountText'

/** Why the amount of a field can't be used yet, as a text of the app. */
export function findAmountProblem(amount: string, decimals = Infinity): ETranslations | undefined {
  const { readings = [] } = readAmountText({ text: amount }) ?? {}
  if (readings.length > 1) return ETranslations.send_amount_unclear
  if (readings[0] !== amount) return ETranslations.send_engine_incorrect_transfer_value
  const [whole, fraction = ''] = amount.split('.')
  const isCutToNothing = /[1-9]/.test(fraction) && !/[1-9]/.test(whole + fraction.slice(0, decimals))
  return isCutToNothing ? ETranslations.send_amount_too_small : undefined
}
