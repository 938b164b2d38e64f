import { platform } from '@platform/index'
import { convertToCSV, type CSVRow } from './convertToCSV'

/** Hands the user a table, or a text that is one already. Without content there is no file. Rejects when it fails. */
export async function exportCSV({
  data,
  fileName = 'export.csv',
}: {
  data: string | readonly CSVRow[]
  fileName?: string
}): Promise<void> {
  const content = typeof data === 'string' ? data : convertToCSV(data)
  if (!content) return
  const path = `${platform.files.cacheFolder}/${fileName}`
  await platform.files.write({ path, content })
  await platform.sharing.shareFile({ path, mimeType: 'text/csv' })
}
