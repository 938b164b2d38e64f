const grouped = /^\d{1,3}(,\d{3})+(\.\d*)?$/
const amount = /^\d*\.?\d*$/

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
  const text = edited.replaceAll(/\s/g, '')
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
