const grouped = /^\d{1,3}(,\d{3})+(\.\d*)?$/
const amount = /^\d*\.?\d*$/

/** The zeros of scripts that have digits of their own; the other nine follow each. */
const zeros = ['٠', '۰', '०', '০', '๐', '０']

/** Digits and decimal signs as other keyboards write them. A sign that got lost would make the amount larger. */
const toLatin = (text: string): string =>
  text
    .replaceAll(/\p{Nd}/gu, (digit) => {
      const values = zeros.map((zero) => digit.charCodeAt(0) - zero.charCodeAt(0))
      return String(values.find((value) => value >= 0 && value <= 9) ?? digit)
    })
    .replaceAll(/[٫。．·]/g, '.')
    .replaceAll(/[،，、]/g, ',')

/** One more character, as from a keyboard whose decimal sign is a comma. */
const isTypedComma = ({ text, previous }: { text: string; previous: string }) =>
  text.length === previous.length + 1 && text.includes(',') && !previous.includes(',')

/**
 * What an amount field holds after an edit: digits and one decimal sign. What can't be read as that changes nothing,
 * and decimals that the token doesn't have are cut off.
 */
export function readAmountText({
  text: edited,
  previous = '',
  decimals,
}: {
  text: string
  previous?: string
  decimals?: number
}): string {
  const text = toLatin(edited.replaceAll(/\s/g, ''))
  let plain = text
  if (isTypedComma({ text, previous })) plain = text.replace(',', '.')
  else if (grouped.test(text)) plain = text.replaceAll(',', '')
  if (!amount.test(plain)) return previous

  const [whole = '', fraction] = plain.split('.')
  const digits = whole.replace(/^0+(?=\d)/, '')
  if (fraction === undefined) return digits
  // The sign stays also where no decimals follow it: what is typed next must not make the amount larger.
  return `${digits || '0'}.${fraction.slice(0, decimals)}`
}
