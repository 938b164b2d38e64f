import type { FileInfo } from './files'

export const logLevels = ['debug', 'info', 'warn', 'error'] as const
type LogLevel = (typeof logLevels)[number]

export type LogFileSettings = {
  folder: string
  /** The lowest level that is written. */
  level: LogLevel
  /** In bytes. A new file begins when a line no longer fits, and each day (UTC). */
  maxFileSize: number
  /** Older files are removed. */
  maxFiles: number
}

export type RollingLog = {
  /** Returns at once; lines reach the file in batches, a moment later. */
  write: (line: { level: LogLevel; text: string }) => void
  /** Oldest first. */
  list: () => Promise<FileInfo[]>
  read: (path: string) => Promise<string>
  removeAll: () => Promise<void>
  /** Resolves when every line written so far is in the file, and fails if one can't be stored. */
  flush: () => Promise<void>
}

export type LogFiles = { open: (settings: LogFileSettings) => RollingLog }
