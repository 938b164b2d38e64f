import { BigNumber } from 'bignumber.js'
import { appLocale } from '../locale/appLocale'

/** In all languages, as in amount fields. */
export const decimalSymbol = '.'

/** Where a comma parts decimals, "2,000" would be read as 2. */
const commaPartsDecimals = ['de', 'es', 'fr-FR', 'id', 'it-IT', 'pt', 'pt-BR', 'ru', 'uk-UA', 'vi']
const getGroupingSeparator = () => (commaPartsDecimals.includes(appLocale.intl.locale) ? '\u00A0' : ',')

/** The first has what the others leave over. */
const groups = /^-?\d{1,3}(?=(?:\d{3})*$)|\d{3}/g

type LocalNumberOptions = {
  digits?: number
  removeTrailingZeros?: boolean
  disableThousandSeparator?: boolean
}

/** Rounds half up to `digits` decimals and writes the number with its separators. */
export function formatLocalNumber(
  value: BigNumber.Value,
  { digits = 2, removeTrailingZeros = false, disableThousandSeparator = false }: LocalNumberOptions = {},
): { value: string; decimalSymbol: string; roundValue: string } {
  const rounded = new BigNumber(value)
  const roundValue = rounded.toFixed(digits, BigNumber.ROUND_HALF_UP)
  if (!rounded.isFinite()) return { value: roundValue, decimalSymbol, roundValue }

  const [whole = '', fraction = ''] = roundValue.split('.')
  const grouped = disableThousandSeparator ? whole : (whole.match(groups) ?? []).join(getGroupingSeparator())
  const shownFraction = removeTrailingZeros ? fraction.replace(/0+$/, '') : fraction
  return {
    value: shownFraction ? `${grouped}${decimalSymbol}${shownFraction}` : grouped,
    decimalSymbol,
    roundValue,
  }
}
