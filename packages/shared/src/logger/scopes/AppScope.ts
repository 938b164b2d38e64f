/*
 * Gathers the log scenes of the app as a whole, from start-up and background calls to pages,
 * events, timings and errors. Small scenes are defined here, while network, webembed and app
 * update come from modules of their own. A method returns what is to be recorded, and its
 * decorators choose among console, local log and server. Some methods return nothing, because the
 * call itself is the news.
 */
import {
  BaseScene,
  BaseScope,
  EScopeName,
  LogToConsole,
  LogToLocal,
  LogToServer,
  NO_LOG_OUTPUT,
} from '../base'
import { hideAccount } from '../base/stringifyFunc'
import { AppUpdateScene } from './AppUpdateScene'
import { NetworkScene } from './NetworkScene'
import { WebembedScene } from './WebembedScene'

class BootstrapScene extends BaseScene {
  @LogToLocal({ level: 'error' }) test(first: unknown, second: unknown) {
    return [first, second]
  }

  @LogToLocal() sum(first: number, second: number) {
    // Both operands are returned, not their total: sum(1, 2) records [1, 2].
    return [first, second]
  }
}

/**
 * Inherits test and sum, so the same two probes can be recorded under install as under bootstrap.
 */
class InstallScene extends BootstrapScene {}

/** Made at each touch of the screen, or every few seconds. */
const unloggedCalls = ['serviceSetting.refreshLastActivity', 'servicePassword.lockIfLeftOpen']

class BackgroundScene extends BaseScene {
  /** The key names service and method. */
  @LogToLocal() call(key: string) {
    // The match is on the whole key, so a renamed service or method must be renamed in
    // unloggedCalls too, or its calls will fill the log. A distinct marker is returned for those
    // because undefined is what the methods with empty bodies here return.
    return unloggedCalls.includes(key) ? NO_LOG_OUTPUT : key
  }
}

class PageScene extends BaseScene {
  @LogToLocal() pageView(pageName: string) {
    return pageName
  }

  @LogToLocal() isAppLocked(isLocked: boolean) {
    return isLocked
  }

  @LogToLocal() addUnlockJob() {}

  @LogToLocal() removeUnlockJob() {}
}

class ComponentScene extends BaseScene {
  @LogToLocal() renderPortalFailed(label: string, containerName: string) {
    return `${label} Can not find target PortalContainer named: ${containerName}`
  }

  /**
   * Two decorators on one method send the same event to both the server and the local log.
   */
  @LogToServer() @LogToLocal() confirmedInUpdateDialog() {}

  @LogToServer() @LogToLocal() closedInUpdateDialog() {}
}

class EventBusScene extends BaseScene {
  @LogToConsole() emitToSelf({ eventName }: { eventName: string }) {
    return eventName
  }
}

class AppPerfScene extends BaseScene {
  @LogToConsole() logTime(step: { message: string; data?: unknown }) {
    return step
  }
}

class ErrorScene extends BaseScene {
  @LogToLocal() log(errorMessage: string, stacktrace?: unknown) {
    // The trace is turned into text here so that hideAccount, as the replacer, gets to see each
    // key and value before they are written. A missing or otherwise falsy trace becomes an empty
    // string, which keeps the field a string in either case.
    return { errorMessage, stacktrace: stacktrace ? JSON.stringify(stacktrace, hideAccount) : '' }
  }
}

/**
 * Each scene is made once per scope, under a name equal to its field.
 */
export class AppScope extends BaseScope {
  readonly scopeName = EScopeName.app
  readonly bootstrap = this.createScene('bootstrap', BootstrapScene)
  readonly background = this.createScene('background', BackgroundScene)
  readonly install = this.createScene('install', InstallScene)
  readonly network = this.createScene('network', NetworkScene)
  readonly page = this.createScene('page', PageScene)
  readonly component = this.createScene('component', ComponentScene)
  readonly eventBus = this.createScene('eventBus', EventBusScene)
  readonly perf = this.createScene('perf', AppPerfScene)
  readonly error = this.createScene('error', ErrorScene)
  readonly webembed = this.createScene('webembed', WebembedScene)
  readonly appUpdate = this.createScene('appUpdate', AppUpdateScene)
}
