import { KelvraLocalError } from '@shared/errors'
import type { LogLevel, LogRoute } from './LogEntry'

const routesByMethod = new WeakMap<object, readonly LogRoute[]>()

/** Innermost decorator first. */
export const routesOf = (method: object): readonly LogRoute[] => routesByMethod.get(method) ?? []

const logTo =
  (type: LogRoute['type']) =>
  ({ level = 'info' }: { level?: LogLevel } = {}) =>
  (method: (...args: never[]) => unknown, context: ClassMethodDecoratorContext): void => {
    if (context.kind !== 'method') throw new KelvraLocalError('This decorator is only for methods')
    routesByMethod.set(method, [...routesOf(method), { level, type }])
  }

/** What the method returns becomes a line of the log file. */
export const LogToLocal = logTo('local')

/** What the method returns becomes an analytics event that is named after the method. */
export const LogToServer = logTo('server')

/** For steps that matter only while they are being developed: nothing is written. */
export const LogToConsole = logTo('console')
