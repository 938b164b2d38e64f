/*
 * Declares a local text log for the app scene, which joins a message and a detail into one line,
 * and a firmware scene without events of its own.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal } from '../base'

class AppScene extends BaseScene {
  @LogToLocal() log(message: unknown, detail: unknown = '') {
    // String() turns a plain object into "[object Object]", so pass text where the content
    // matters.
    return `${String(message)} ${String(detail)}`
  }
}

class FirmwareScene extends BaseScene {}

export class UpdateScope extends BaseScope {
  readonly scopeName = EScopeName.app
  readonly app = this.createScene('app', AppScene)
  readonly firmware = this.createScene('firmware', FirmwareScene)
}
