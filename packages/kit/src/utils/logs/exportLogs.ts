import { platform } from '@platform/index'
import { buildDefaultFileBaseName } from './buildDefaultFileBaseName'
import { packLogs } from './packLogs'

/** Hands the user the app's logs as one archive. Rejects when it fails. */
export async function exportLogs(baseName = buildDefaultFileBaseName()): Promise<void> {
  const path = await packLogs({ baseName })
  await platform.sharing.shareFile({ path, mimeType: 'application/zip', title: 'Kelvra Logs' })
}
