import type { LogLevel } from './LogEntry'

export type LeveledLogger = Record<LogLevel, (text: string) => void>

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** In the phone's own time, as the user tells when something went wrong. */
const timeOfDay = (date: Date) =>
  [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':')

/** One logger, and named extensions of it that are made on first use. */
export function createLoggerExtensions({ write }: { write: (line: string) => void }) {
  const loggers = new Map<string, LeveledLogger>()

  return function getLoggerExtension(name = ''): LeveledLogger {
    const known = loggers.get(name)
    if (known) return known
    const writeAt = (level: LogLevel) => (text: string) =>
      write(`${timeOfDay(new Date())} | ${level.toUpperCase()} | ${name && `${name} | `}${text}`)
    const logger = { info: writeAt('info'), warn: writeAt('warn'), error: writeAt('error') }
    loggers.set(name, logger)
    return logger
  }
}
