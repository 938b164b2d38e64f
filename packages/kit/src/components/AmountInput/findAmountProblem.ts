import { ETranslations } from '@shared/locale/ETranslations'
import { plainAmount, readHeld } from '@shared/numbers/readAmountText'

/** Why the amount of a field can't be used yet, as a text of the app. */
export function findAmountProblem(amount: string, decimals = Infinity): ETranslations | undefined {
  if (amount !== '' && !plainAmount.test(amount)) {
    return readHeld({ text: amount })?.choices.length
      ? ETranslations.send_amount_unclear
      : ETranslations.send_engine_incorrect_transfer_value
  }
  const [whole, fraction = ''] = amount.split('.')
  const isCutToNothing = /[1-9]/.test(fraction) && !/[1-9]/.test(whole + fraction.slice(0, decimals))
  return isCutToNothing ? ETranslations.send_amount_too_small : undefined
}
