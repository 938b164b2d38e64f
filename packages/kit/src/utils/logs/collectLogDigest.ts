/*
 * Packs the logs into a zip and describes the file for an upload by its size, hash, name and path.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { platform } from '@platform/index'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ELogUploadStage } from '@shared/eventBus/ELogUploadStage'
import { buildDefaultFileBaseName } from './buildDefaultFileBaseName'
import { packLogs } from './packLogs'

type LogDigest = {
  sizeBytes: number
  sha256: string
  bundle: { type: 'file'; fileName: string; mimeType: string; filePath: string }
}

/** Packs the app's logs for an upload. */
export async function collectLogDigest(baseName = buildDefaultFileBaseName()): Promise<LogDigest> {
  // Sent before the packing, since packLogs alone waits a second for late log lines.
  appEventBus.emit(EAppEventBusNames.ClientLogUploadProgress, {
    stage: ELogUploadStage.Collecting,
    progressPercent: 0,
  })
  const filePath = await packLogs({ baseName })
  // Reads the whole archive into memory; size and hash come from the same bytes and so agree with
  // each other.
  const bytes = await platform.files.readBytes(filePath)
  return {
    sizeBytes: bytes.length,
    sha256: bytesToHex(sha256(bytes)),
    bundle: { type: 'file', fileName: `${baseName}.zip`, mimeType: 'application/zip', filePath },
  }
}
