import type { EScopeName } from './EScopeName'
import { LogToConsole, routesOf } from './logDecorators'
import type { LogFn } from './LogEntry'
import { NO_LOG_OUTPUT } from './NO_LOG_OUTPUT'
import { stringifyFunc } from './stringifyFunc'

export type SceneOptions = { scopeName: EScopeName; sceneName: string; logFn: LogFn }

type Method = (this: BaseScene, ...args: unknown[]) => unknown

/** By name, with those of the classes above. */
function methodsOf(prototype: object): Record<string, Method> {
  const inherited = prototype === BaseScene.prototype ? {} : methodsOf(Object.getPrototypeOf(prototype))
  const own = Object.entries(Object.getOwnPropertyDescriptors(prototype)).flatMap(([name, { value }]) =>
    typeof value === 'function' ? [[name, value]] : [],
  )
  return { ...inherited, ...Object.fromEntries(own) }
}

/**
 * One flow of a feature. Each method picks what to record and returns it, one value or a list; its decorators
 * say where that goes. Callers get nothing back, don't wait, and are never failed.
 */
export abstract class BaseScene {
  readonly mockBaseSceneMethod = true
  private startedAt = performance.now()

  constructor({ logFn, ...names }: SceneOptions) {
    for (const [methodName, method] of Object.entries(methodsOf(Object.getPrototypeOf(this)))) {
      const routes = routesOf(method)
      if (routes.length === 0) continue
      const record = (...input: unknown[]) => {
        const args = this.pick(method, input)
        if (args.length === 0) return
        const rawMsg = routes.some(({ type }) => type === 'local') ? stringifyFunc(...args) : ''
        for (const metadata of routes) logFn({ ...names, methodName, metadata, rawMsg, obj: { args } })
      }
      Object.defineProperty(this, methodName, { value: record })
    }
  }

  private pick(method: Method, input: unknown[]): unknown[] {
    try {
      return [method.apply(this, input)].flat().filter((value) => value !== NO_LOG_OUTPUT)
    } catch (error) {
      return [error]
    }
  }

  /** Begins a timed sequence. */
  resetTimestamp(): void {
    this.startedAt = performance.now()
  }

  protected elapsedMs(): number {
    return Math.round(performance.now() - this.startedAt)
  }

  @LogToConsole() consoleLog(label: string, value?: unknown) {
    return [label, value]
  }
}
