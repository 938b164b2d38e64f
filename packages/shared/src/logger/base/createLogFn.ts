import type { appSingletons } from '@shared/singletons/appSingletons'
import { buildAnalyticsPayload } from './buildAnalyticsPayload'
import type { LeveledLogger } from './createLoggerExtensions'
import type { LogEntry, LogFn } from './LogEntry'

/** Sends each entry where its route says, in the order of the calls and never within the call itself. */
export function createLogFn({
  ready,
  logger,
  singletons,
}: {
  /** Nothing is written before this has settled. */
  ready: Promise<unknown>
  logger: LeveledLogger
  singletons: Pick<typeof appSingletons, '$analytics'>
}): LogFn {
  let lastLine = ''
  let repeats = 0

  const writeLine = ({ scopeName, sceneName, methodName, rawMsg, metadata: { level } }: LogEntry) => {
    const line = `${scopeName} => ${sceneName} => ${methodName} :  ${rawMsg}`
    if (line === lastLine) {
      repeats += 1
      return
    }
    lastLine = line
    if (repeats > 0) logger[level](`└───[${repeats} repeat]`)
    repeats = 0
    logger[level](line)
  }

  const send = async (entry: LogEntry) => {
    await ready
    if (entry.metadata.type === 'local') writeLine(entry)
    else await singletons.$analytics?.trackEvent(entry.methodName, buildAnalyticsPayload(entry.obj.args))
  }

  return (entry) => {
    if (entry.metadata.type === 'console') return
    // A failing tracker is no reason for another log line, which would reach it again.
    setTimeout(() => void send(entry).catch(() => undefined), 0)
  }
}
