/*
 * Puts together a whole platform that lives in the memory of the process. Files, requests, secure
 * items and the app's state are made first, because several ports must share the same ones.
 * Facilities without a simulation here do nothing, give a fixed answer or throw NotAvailable. The
 * object database is the exception in timing: its module is loaded by the first call to it.
 */
import { absentFacilities } from '../common/absentFacilities'
import { createArchive } from '../common/createArchive'
import { createBackHandlers } from '../common/createBackHandlers'
import { createFiles } from '../common/createFiles'
import { createLogFiles } from '../common/createLogFiles'
import { createSimulatedCloudDrive } from '../common/createSimulatedCloudDrive'
import { createSimulatedLoginProvider } from '../common/createSimulatedLoginProvider'
import { describeLocale } from '../common/describeLocale'
import type { Platform } from '../ports/index'
import { NotAvailable } from '../ports/NotAvailable'
import type { ObjectDatabasePort } from '../ports/objectDatabase'
import { createMemoryAppState } from './appState'
import { createMemoryClipboard } from './clipboard'
import { createMemoryDevice } from './device'
import { createMemoryFileTable } from './fileTable'
import { createMemoryImages } from './images'
import { createMemoryKeyValueStorage } from './keyValueStorage'
import { createMemoryLinks } from './links'
import { createMemoryNotifications } from './notifications'
import { createMemoryPromiseErrors } from './promiseErrors'
import { createMemoryReachability } from './reachability'
import { createMemoryRequests } from './requests'
import { createMemorySecureItems } from './secureItems'
import { createMemorySharing } from './sharing'
import { createMemorySyncStorage } from './syncStorage'

const nothing = () => undefined

/** Loaded on first use: its simulated IndexedDB must not get into the page, which imports this file. */
function createObjectDatabase(): ObjectDatabasePort {
  let port: Promise<ObjectDatabasePort> | undefined
  const load = () =>
    (port ??= import('./objectDatabase').then((module) => module.createMemoryObjectDatabase()))
  return {
    open: async (options) => (await load()).open(options),
    exists: async (place) => (await load()).exists(place),
    wipe: async () => (await load()).wipe(),
    remove: async (place) => (await load()).remove(place),
  }
}

/** For tests: nothing outlives the process, and some ports let the test play the user or the system. */
export function createMemoryPlatform() {
  const appState = createMemoryAppState()
  // The archive, the log files and sharing get this same object, so a test can read through files
  // what the others have written there.
  const files = createFiles({ table: createMemoryFileTable() })
  // The cloud drive and the login provider both work on these requests and secure items. With
  // separate ones, what a test sets up on the platform's own ports wouldn't reach them.
  const requests = createMemoryRequests()
  const secureItems = createMemorySecureItems()
  // The absent facilities are spread first: a port named below replaces the one of the same name,
  // and the order must stay so.
  return {
    ...absentFacilities,
    appExit: { hold: () => nothing, leave: nothing },
    appRestart: { restart: nothing },
    appState,
    archive: createArchive({ files }),
    backKey: createBackHandlers(),
    camera: {
      canSeeWindows: false,
      isAllowed: async () => false,
      // Callers get a function to stop with even though nothing was started, so they need no
      // special case. The same goes for the other ports that return nothing from a call.
      scan: () => nothing,
      readPicture: async () => undefined,
    },
    clipboard: createMemoryClipboard(),
    cloudDrive: createSimulatedCloudDrive({ requests, secureItems }),
    device: createMemoryDevice(),
    files,
    haptics: { impact: nothing, selection: nothing, notification: nothing },
    images: createMemoryImages(),
    keepAwake: { isSupported: false, hold: () => nothing },
    keyValueStorage: createMemoryKeyValueStorage(),
    lastingStorage: {
      isGranted: async () => true,
      // Settles at once, so whoever waits for the answer goes on without anybody being asked.
      whenAnswered: async () => undefined,
      needsWeeklyVisits: false,
    },
    launchScreen: { hold: nothing, hide: nothing, setTheme: nothing },
    links: createMemoryLinks(),
    locale: { current: () => describeLocale({ languages: ['en-US'] }) },
    logFiles: createLogFiles({ files, appState }),
    loginProvider: createSimulatedLoginProvider({ requests, secureItems }),
    notifications: createMemoryNotifications(),
    objectDatabase: createObjectDatabase(),
    photos: { pick: async () => undefined },
    promiseErrors: createMemoryPromiseErrors(),
    reachability: createMemoryReachability(),
    requests,
    screenCapture: { prevent: () => nothing },
    secureItems,
    sharing: createMemorySharing({ files }),
    syncStorage: createMemorySyncStorage(),
    systemBars: { setStyle: nothing },
    viewCapture: {
      capture: async () => {
        // As the method is async, this reaches the caller as a rejected promise, not as an error
        // thrown by the call itself.
        throw new NotAvailable({ facility: 'view capture' })
      },
    },
    webView: {
      isSupported: async () => false,
      run: async () => {
        throw new NotAvailable({ facility: 'webView' })
      },
      subscribe: () => nothing,
      connect: () => ({ post: nothing, close: nothing }),
    },
  } satisfies Platform
}
