export type CSVRow = Readonly<Record<string, unknown>>

const quote = (text: string) => (/[,\n"]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text)

/** The first row's fields are the columns. Empty without rows. */
export function convertToCSV(rows: readonly CSVRow[] = []): string {
  const [first] = rows
  if (!first) return ''
  const columns = Object.keys(first)
  const lines = rows.map((row) => columns.map((column) => quote(String(row[column] ?? ''))).join(','))
  return [columns.join(','), ...lines].join('\n')
}
