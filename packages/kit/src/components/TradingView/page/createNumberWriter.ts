/** More zeros behind the decimal sign than these are counted in a subscript. */
const mostZerosWritten = 4

/** Larger ones would take the room of the chart. */
const longestNumber = 10_000_000

/** Writes the chart's numbers as the app does. */
export const createNumberWriter = (locale: string) => {
  const parts = new Intl.NumberFormat(locale).formatToParts(1_234_567.8)
  const signOf = (type: string) => parts.find((part) => part.type === type)?.value ?? ''
  const [group, decimal] = [signOf('group'), signOf('decimal')]
  const short = new Intl.NumberFormat(locale, { notation: 'compact', maximumFractionDigits: 2 })

  return (value: string | number): string => {
    if (Math.abs(Number(value)) >= longestNumber) return short.format(Number(value))
    const [whole, fraction] = String(value).split('.')
    const grouped = whole.replaceAll(/\B(?=(\d{3})+$)/g, group)
    if (fraction === undefined) return grouped
    const zeros = /^0*(?=[1-9])/.exec(fraction)?.[0].length ?? 0
    if (Number(whole) !== 0 || zeros <= mostZerosWritten) return grouped + decimal + fraction
    const count = [...String(zeros)].map((digit) => String.fromCharCode(0x20_80 + Number(digit)))
    return `${grouped}${decimal}0${count.join('')}${fraction.slice(zeros)}`
  }
}
