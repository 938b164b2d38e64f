/** More zeros behind the decimal point than these are counted in a subscript. */
const mostZerosWritten = 4

/** Larger ones would take the room of the chart. */
const longestNumber = 10_000_000

const short = new Intl.NumberFormat('en', { notation: 'compact', maximumFractionDigits: 2 })

/** Writes the chart's numbers as the app does in English. */
export const writeNumber = (value: string | number): string => {
  if (Math.abs(Number(value)) >= longestNumber) return short.format(Number(value))
  const [whole, fraction] = String(value).split('.')
  const grouped = whole.replaceAll(/\B(?=(\d{3})+$)/g, ',')
  if (fraction === undefined) return grouped
  const zeros = /^0*(?=[1-9])/.exec(fraction)?.[0].length ?? 0
  if (Number(whole) !== 0 || zeros <= mostZerosWritten) return `${grouped}.${fraction}`
  const count = [...String(zeros)].map((digit) => String.fromCharCode(0x20_80 + Number(digit)))
  return `${grouped}.0${count.join('')}${fraction.slice(zeros)}`
}
