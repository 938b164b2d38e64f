import type { EScopeName } from './EScopeName'

export type LogLevel = 'info' | 'warn' | 'error'

/** Where a scene method's values go: a line of the log file, an analytics event, or a console that is off. */
export type LogRoute = { level: LogLevel; type: 'local' | 'server' | 'console' }

export type LogEntry = {
  scopeName: EScopeName
  sceneName: string
  methodName: string
  metadata: LogRoute
  /** The values as one text. */
  rawMsg: string
  obj: { args: readonly unknown[] }
}

export type LogFn = (entry: LogEntry) => void
