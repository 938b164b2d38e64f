import type { BaseScene, SceneOptions } from './BaseScene'
import type { EScopeName } from './EScopeName'
import type { LogFn } from './LogEntry'

/** One area of the app. A scope names itself first, then holds each scene under the scene's own name. */
export abstract class BaseScope {
  abstract readonly scopeName: EScopeName
  readonly #logFn: LogFn

  constructor({ logFn }: { logFn: LogFn }) {
    this.#logFn = logFn
  }

  protected createScene<Scene extends BaseScene>(
    sceneName: string,
    SceneClass: new (options: SceneOptions) => Scene,
  ): Scene {
    return new SceneClass({ scopeName: this.scopeName, sceneName, logFn: this.#logFn })
  }
}
