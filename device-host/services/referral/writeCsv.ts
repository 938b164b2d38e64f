import type { CodeRecord, Reward } from './openReferralBook'

/** What has a comma, a quote or a line break stands in quotes. */
const writeCell = (value: string | number): string => {
  // Spreadsheets would run a note that begins like a formula.
  const text = String(value).replace(/^[=+\-@\t]/, "'$&")
  return /[",\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text
}

const columns = [
  'Date',
  'Code',
  'Note',
  'Friend’s address',
  'Product',
  'Trading volume (USD)',
  'Fee or earnings (USD)',
  'Rate (%)',
  'Reward (USD)',
  'Paid out',
]

/** Empty without a record. */
export const writeCsv = (rewards: readonly (Reward & { isPaid: boolean })[], codes: CodeRecord[]): string => {
  if (rewards.length === 0) return ''
  const notes = new Map(codes.map(({ code, note }) => [code, note]))
  const rows = rewards.map(({ time, code, account, product, volume = '', base, rate, amount, isPaid }) => [
    new Date(time).toISOString(),
    code,
    notes.get(code) ?? '',
    account,
    product ? `${product.provider} ${product.symbol}` : 'Perpetuals',
    volume,
    base,
    rate,
    amount,
    isPaid ? 'yes' : 'no',
  ])
  return [columns, ...rows].map((row) => row.map(writeCell).join(',')).join('\r\n')
}
