import { platform } from '@platform/index'
import type { ShareResult } from '@platform/ports/sharing'
import { convertToCSV, type CSVRow } from './convertToCSV'

/** Hands the user a table, or a text that is one already. Without content there is no file. Rejects when it fails. */
export async function exportCSV({
  data,
  fileName = 'export.csv',
}: {
  data: string | readonly CSVRow[]
  fileName?: string
}): Promise<ShareResult | undefined> {
  const content = typeof data === 'string' ? data : convertToCSV(data)
  if (!content) return undefined
  const path = `${platform.files.cacheFolder}/${fileName}`
  await platform.files.write({ path, content })
  return platform.sharing.shareFile({ path, mimeType: 'text/csv' })
}
