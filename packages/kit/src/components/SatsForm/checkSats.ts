/*
 * Checks a typed amount against bounds in satoshis and words the problem for the user. The text
 * itself is checked first, in its own unit, and only then converted and compared.
 */
import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { decimalsOf, toSats } from './lightningUnits'
import type { SatsFormValues } from './SatsFormValues'

/** In satoshis. */
export type SatsBounds = { min: number; max?: number }

export const writeSats = (amount: number | string): string =>
  `${formatWholeAmount(String(amount))} ${appLocale.intl.formatMessage({ id: ETranslations.global_sats })}`

/** The rule of the amount field: true, or what is wrong. */
export function checkSats({
  amount,
  unit,
  bounds: { min, max = Infinity },
}: Pick<SatsFormValues, 'amount' | 'unit'> & { bounds: SatsBounds }): true | string {
  const { formatMessage } = appLocale.intl
  const problem = findAmountProblem(amount, decimalsOf({ decimals: 0, unit }))
  if (problem) return formatMessage({ id: problem })
  // From here on all is in satoshis: 0.00001 in Bitcoin is compared as 1000.
  const sats = toDecimal(toSats(amount, unit))
  // This also stops what isn't a number, before it gets to the comparisons.
  if (!sats.isInteger()) return formatMessage({ id: ETranslations.send_engine_incorrect_transfer_value })
  if (sats.lt(min)) {
    return formatMessage({ id: ETranslations.dapp_connect_amount_should_be_at_least }, { 0: writeSats(min) })
  }
  // Both bounds are allowed amounts themselves. Without an upper one `max` is Infinity, so the
  // message below never has to write it.
  return sats.lte(max)
    ? true
    : formatMessage({ id: ETranslations.dapp_connect_amount_should_not_exceed }, { 0: writeSats(max) })
}
