import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { fileLogger } from '@shared/logger/fileLogger'

/** Log lines reach their file a little later. */
const WRITE_MS = 1000

async function logConnection(): Promise<void> {
  const { request } = defaultLogger.ipTable
  try {
    const { type, domain, ip, sniSupported } = await backgroundApiProxy.serviceIpTable.getConnectionInfo()
    const facts = `type=${type}, domain=${domain}, ip=${ip ?? 'N/A'}, sniSupported=${sniSupported}`
    request.info({ info: `[IpTable] Connection info: ${facts}` })
  } catch (error) {
    const reason = error instanceof Error ? error.message : 'Unknown error'
    request.warn({ info: `[IpTable] Failed to get connection info: ${reason}` })
  }
}

/** Packs all logs, with the device and its connection among them. Answers the archive's path. */
export async function packLogs({ baseName }: { baseName: string }): Promise<string> {
  defaultLogger.setting.device.logDeviceInfo()
  await logConnection()
  await wait(WRITE_MS)
  return fileLogger.getLogFilePath(baseName)
}
