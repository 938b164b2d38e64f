import { appLocale } from '../locale/appLocale'
import { findGroupSeparator } from './findGroupSeparator'

const characters = /^[\d.,]*$/
const spaced = /^\d{1,3}(\s\d{3})+(?!\d)\S*$/
/** What `parseAmount` takes, also on the way there. */
export const plainAmount = /^(0|[1-9]\d*)(\.\d*)?$/
const withDecimals = /^\d*([.,]\d*)?$/
/** Thousands between one sign, and decimals behind the other. */
const grouped = /^[1-9]\d{0,2}((,\d{3})+(\.\d*)?|(\.\d{3})+(,\d*)?)$/
/** As in India: 1,00,000. */
const pairs = /^[1-9]\d?(,\d{2})+,\d{3}(\.\d*)?$/
/** What the next digits may make thousands, or a digit less: 2.400 is 2.4500 on the way to 2.450. */
const openGroup = /^[1-9]\d{0,2}[.,]\d{0,4}$/

/** The zeros of scripts that have digits of their own; the other nine follow each. */
const zeros = ['٠', '۰', '०', '০', '๐', '０']

/** Digits and separators as other keyboards write them. A sign that got lost would make the amount larger. */
const toLatin = (text: string): string =>
  text
    .replaceAll(/(?!\d)\p{Nd}/gu, (digit) => {
      const values = zeros.map((zero) => digit.charCodeAt(0) - zero.charCodeAt(0))
      return String(values.find((value) => value >= 0 && value <= 9) ?? digit)
    })
    .replaceAll(/[٫。．·]/g, '.')
    .replaceAll(/[،，、]/g, ',')

/** The sign stays also where no decimals follow it: what is typed next must not make the amount larger. */
const cutDecimals = (amount: string, decimals: number): string => {
  const [whole, fraction] = amount.split('.')
  if (fraction === undefined) return whole
  const cut = `${whole}.${fraction.slice(0, decimals)}`
  // What would be cut to nothing stays, to be refused: it isn't meant as 0.
  return /[1-9]/.test(amount) && !/[1-9]/.test(cut) ? amount : cut
}

const readThousands = (text: string): string | undefined => {
  if (!grouped.test(text) && !pairs.test(text)) return undefined
  const [sign] = /[.,]/.exec(text) ?? ['']
  return text.replaceAll(sign, '').replace(',', '.')
}

/** Where commas part decimals, points may part thousands. */
const mayPointGroup = () => findGroupSeparator(appLocale.intl.locale) !== ','

/** 1.000 as 1, and 1.234 as 1.2340 where it could be taken for thousands. */
const writeClearly = (amount: string): string =>
  amount.replace(/\.0*$|0+$/, '').replace(/\.\d{3}$/, mayPointGroup() ? '$&0' : '$&')

/** What "1.234" can mean, or "1,234". `cut` is what the field takes of it as decimals. */
function readEither({ text, cut, thousands }: { text: string; cut: string; thousands: string }): string[] {
  const isPoint = text.includes('.')
  const isWhole = cut.length === text.length
  if (isPoint && isWhole && !mayPointGroup()) return [cut]
  // Whoever parts thousands by this sign means thousands where there can't be thousandths.
  if (isPoint === mayPointGroup() && !isWhole && (!isPoint || cut.endsWith('.'))) return [thousands]
  return [thousands, writeClearly(cut)]
}

export type AmountText = {
  /** As it was entered, for the field to show. */
  text: string
  /** For `parseAmount`. Missing while nobody can tell. */
  amount?: string
  /** The amounts that are offered then. */
  choices: string[]
}

/**
 * Reads what somebody typed or pasted as an amount. Nobody has to write it as the wallet does: what has one reading is
 * taken, and what can be thousands or decimals is asked about. Decimals that the field doesn't take are cut off, except
 * where they may become thousands. A text with other characters than amounts have gives nothing.
 */
export function readAmountText({
  text: entered,
  decimals = Infinity,
  cut = (amount) => cutDecimals(amount, decimals),
}: {
  text: string
  decimals?: number
  /** For fields with other rules: what they take of a number, if anything. */
  cut?: (amount: string) => string | undefined
}): AmountText | undefined {
  const typed = toLatin(entered.trim())
  // Two amounts beside each other are none.
  if (/\s/.test(typed) && !spaced.test(typed)) return undefined
  const text = typed
    .replaceAll(/\s/g, '')
    .replace(/^0+(?=\d)/, '')
    .replace(/^(?=[.,])/, '0')
  if (!characters.test(text)) return undefined

  const thousands = readThousands(text)
  const number = withDecimals.test(text) ? text.replace(',', '.') : thousands
  if (number === undefined) return { text, choices: [] }
  const taken = cut(number)
  if (taken === undefined) return undefined
  if (thousands !== undefined && thousands !== number) {
    const readings = readEither({ text, cut: taken, thousands })
    return readings.length > 1 ? { text, choices: readings } : { text, amount: readings[0], choices: [] }
  }
  // Cut, "1,900" could never be typed: it would end as 1.
  const isOpen = openGroup.test(text) && !/\.\d{3}/.test(taken)
  if (taken !== number && isOpen) return { text, choices: [writeClearly(taken)] }
  return { text: text.slice(0, text.length - (number.length - taken.length)), amount: taken, choices: [] }
}
