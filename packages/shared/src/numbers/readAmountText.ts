const characters = /^[\d.,]*$/
const grouped = /^[1-9]\d{0,2}(,\d{3})+(\.\d*)?$/
const spaced = /^\d{1,3}(\s\d{3})+(?!\d)\S*$/
const plain = /^\d*([.,]\d*)?$/
/** What may become thousands with the next digits. */
export const openComma = /^[1-9]\d{0,2},\d{0,2}$/
/** Thousands in many languages, unless there can be decimals. */
export const pointedThousands = /^[1-9]\d{0,2}(\.\d{3})+$/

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
const cutDecimals = (amount: string, decimals = Infinity): string => {
  const [whole, fraction] = amount.split('.')
  if (fraction === undefined) return whole
  const cut = `${whole}.${fraction.slice(0, decimals)}`
  // What would be cut to nothing stays, to be refused: it isn't meant as 0.
  return /[1-9]/.test(amount) && !/[1-9]/.test(cut) ? amount : cut
}

export type AmountText = {
  /** As it was entered, for the field to show. */
  text: string
  /** The amounts that it can mean, for `parseAmount`: none if it can't be read, two if nobody can tell. */
  readings: string[]
}

/**
 * Reads what somebody typed or pasted as an amount. A point is always a decimal sign. So is a comma, unless it can only
 * part thousands; where it can be either, there are two readings. Decimals that the token doesn't have are cut off.
 * A text with other characters than amounts have gives nothing.
 */
export function readAmountText({
  text: entered,
  decimals,
}: {
  text: string
  decimals?: number
}): AmountText | undefined {
  const typed = toLatin(entered.trim())
  // Two amounts beside each other are none.
  if (/\s/.test(typed) && !spaced.test(typed)) return undefined
  const text = typed
    .replaceAll(/\s/g, '')
    .replace(/^0+(?=\d)/, '')
    .replace(/^(?=[.,])/, '0')
  if (!characters.test(text)) return undefined
  if (decimals === 0 && pointedThousands.test(text)) return { text, readings: [text.replaceAll('.', '')] }

  const amounts = [
    ...(grouped.test(text) ? [text.replaceAll(',', '')] : []),
    ...(plain.test(text) ? [text.replace(',', '.')] : []),
  ]
  // What can't be divided has thousands, but no thousandths.
  if (decimals === 0) amounts.splice(1)
  const readings = amounts.map((amount) => cutDecimals(amount, decimals))
  // Cut, "1,900" could never be typed: it would end as 1.
  if (openComma.test(text) && readings[0] !== amounts[0]) return { text, readings: [] }
  const excess = amounts.length === 1 ? amounts[0].length - readings[0].length : 0
  return { text: text.slice(0, text.length - excess), readings }
}
