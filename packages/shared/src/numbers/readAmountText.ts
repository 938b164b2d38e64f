import { getFigureSigns } from './figureLocale'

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
    // Between thousands in Switzerland.
    .replaceAll(/['’]/g, ' ')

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
const mayPointGroup = () => getFigureSigns().decimal === ','

/** An amount as a field shows it: with the decimal sign of the language, and no others. */
export const writeInField = (amount: string): string => amount.replace('.', getFigureSigns().decimal)

/** 1.000 as 1, and of a price 1.234 as 1,2340, since 1,234 could be taken for thousands there. */
const writeClearly = (amount: string, isPrice: boolean): string =>
  writeInField(amount.replace(/\.0*$|0+$/, '')).replace(/,\d{3}$/, isPrice ? '$&0' : '$&')

type Reading = { text: string; cut: string; thousands: string; isPrice: boolean }

/** What "1.234" can mean, or "1,234". `cut` is what the field takes of it as decimals. */
function readEither({ text, cut, thousands, isPrice }: Reading): string[] {
  const isPoint = text.includes('.')
  const isWhole = cut.length === text.length
  // What is paid or sold is the smaller amount then. A price that is too low costs.
  if (isPoint !== mayPointGroup() && isWhole && (isPoint || !isPrice)) return [cut]
  // Whoever parts thousands by this sign means thousands where there can't be thousandths.
  if (isPoint === mayPointGroup() && !isWhole && (!isPoint || cut.endsWith('.'))) return [thousands]
  return [thousands, writeClearly(cut, isPrice)]
}

export type AmountText = {
  /** As it was entered, for the field to show. */
  text: string
  /** For `parseAmount`. Missing while nobody can tell. */
  amount?: string
  /** What is offered then, as texts for the field. */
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
  isPrice = false,
  cut = (amount) => cutDecimals(amount, decimals),
}: {
  text: string
  decimals?: number
  isPrice?: boolean
  /** For fields with other rules: what they take of a number, if anything. */
  cut?: (amount: string) => string | undefined
}): AmountText | undefined {
  const typed = toLatin(entered).trim()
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
    const readings = readEither({ text, cut: taken, thousands, isPrice })
    return readings.length > 1 ? { text, choices: readings } : { text, amount: readings[0], choices: [] }
  }
  // Cut, "1,900" could never be typed: it would end as 1.
  const isOpen = openGroup.test(text) && !/\.\d{3}/.test(taken)
  if (taken !== number && isOpen) return { text, choices: [writeClearly(taken, isPrice)] }
  return { text: text.slice(0, text.length - (number.length - taken.length)), amount: taken, choices: [] }
}

/** What a field's owner holds while nobody can tell the amount: `parseAmount` would take 1.000 as 1. */
export const holdUnclear = (text: string): string => text.replaceAll('.', ',')

/** Reads the text behind an amount that was held so. */
export const readHeld = ({ text, ...rules }: Parameters<typeof readAmountText>[0]): AmountText | undefined =>
  readAmountText({ ...rules, text: mayPointGroup() ? text.replaceAll(',', '.') : text })
