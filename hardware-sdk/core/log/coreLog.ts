type Level = 'log' | 'error' | 'warn' | 'debug'

type LogRecord = {
  level: Level
  /** Who wrote it. */
  prefix: string
  message: readonly string[]
  /** In milliseconds. */
  timestamp: number
}

const maxRecords = 1000
const records: LogRecord[] = []

/** The newest last. */
export const getLogRecords = (): readonly LogRecord[] => records

export type LogListener = (prefix: string, text: string) => void

let hear: LogListener | undefined

/** Hears each record as it is written. There is one listener at a time. */
export const listenToLog = (listener: LogListener | undefined): void => {
  hear = listener
}

/**
 * Users send these records to the support, and a call carries PINs, passphrases and the ids of sessions, which open
 * hidden wallets. So name messages, fields, methods and error codes here, and never a value.
 */
export function createLog(prefix: string): Record<Level, (...message: string[]) => void> {
  const write =
    (level: Level) =>
    (...message: string[]) => {
      records.push({ level, prefix, message, timestamp: Date.now() })
      if (records.length > maxRecords) records.shift()
      hear?.(prefix, message.join(' '))
    }
  return { log: write('log'), error: write('error'), warn: write('warn'), debug: write('debug') }
}
