import type { Platform } from '@platform/index'
import { getDeviceInfo } from './getDeviceInfo'

const maxFileSize = 20 * 1024 * 1024
const maxFiles = 3

type FileLoggerTools = Pick<Platform, 'files' | 'logFiles' | 'archive'> & { isNativeAndroid: boolean }

/** The app's own diagnostic log: text files that roll by day and size, and their archive for support. */
export function createFileLogger({ files, logFiles, archive, isNativeAndroid }: FileLoggerTools) {
  const folder = `${files.cacheFolder}/logs`
  const archiveFolder = `${files.cacheFolder}/logs_zip`
  const log = logFiles.open({ folder, level: 'info', maxFileSize, maxFiles })

  return {
    getDeviceInfo,

    /** The text becomes one line as it stands. */
    consoleFunc(text: string): void {
      log.write({ level: 'info', text })
    },

    /** Packs all log files into an archive of that name and returns its path. */
    async getLogFilePath(baseName: string): Promise<string> {
      // On a full disk the files that are there matter all the more.
      await log.flush().catch(() => undefined)
      await files.makeFolder(archiveFolder)
      const path = `${archiveFolder}/${baseName}.zip`
      await archive.zipFolder({ folder, to: path })
      return isNativeAndroid ? `file://${path}` : path
    },
  }
}
