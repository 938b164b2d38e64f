/*
 * Puts together what the app needs from its surroundings when it runs in a browser page, as one
 * object. What several facilities lean on is made first and passed along, so that they work on the
 * same instance: files serve the archive, the log files and sharing, while requests and
 * secureItems serve the simulated drive and login. The app's state goes to those that depend on
 * whether the page is in front. A second call would make these anew.
 */
import { createMemorySyncStorage } from '../memory/syncStorage'
import { absentFacilities } from '../common/absentFacilities'
import { createArchive } from '../common/createArchive'
import { createFiles } from '../common/createFiles'
import { createLogFiles } from '../common/createLogFiles'
import { createSimulatedCloudDrive } from '../common/createSimulatedCloudDrive'
import { createSimulatedLoginProvider } from '../common/createSimulatedLoginProvider'
import type { Platform } from '../ports/index'
import type { SyncStorage } from '../ports/syncStorage'
import { createAppExit, letExitGo } from './appExit'
import { createAppState } from './appState'
import { createBackKey } from './backKey'
import { createBluetooth } from './bluetooth'
import { createCamera } from './camera'
import { createClipboard } from './clipboard'
import { createDevice } from './device'
import { createFileTable } from './fileTable'
import { createHaptics } from './haptics'
import { getHostGreeting } from './hostGreeting'
import { createImages } from './images'
import { createKeepAwake } from './keepAwake'
import { createKeyValueStorage } from './keyValueStorage'
import { createLastingStorage } from './lastingStorage'
import { createLaunchScreen } from './launchScreen'
import { createBrowserLinks } from './links'
import { createLocale } from './locale'
import { createNfc } from './nfc'
import { createNotifications } from './notifications'
import { objectDatabase } from './objectDatabase'
import { createPhotos } from './photos'
import { createPromiseErrors } from './promiseErrors'
import { createBrowserReachability } from './reachability'
import { createBrowserRequests } from './requests'
import { createScreenCapture } from './screenCapture'
import { createBrowserSecureItems } from './secureItems'
import { createSharing } from './sharing'
import { createSyncStorage } from './syncStorage'
import { createSystemBars } from './systemBars'
import { createViewCapture } from './viewCapture'
import { createWebView } from './webView'

/** Where pages may not store anything, even the look at the storage fails. The app has to start to tell the user. */
function openSyncStorage(): SyncStorage {
  try {
    // The property has to be read inside the try: read by the caller and passed in, its error
    // would stop the start.
    return createSyncStorage({ storage: window.localStorage })
  } catch {
    return createMemorySyncStorage()
  }
}

/** Accounts of the real drive need a phone's sign-in. */
const hasSimulatedDrive = () => Boolean(getHostGreeting()) && !import.meta.env.VITE_CLOUD_DRIVE_URL

export function createBrowserPlatform(): Platform {
  const appState = createAppState()
  const files = createFiles({ table: createFileTable() })
  const requests = createBrowserRequests()
  const secureItems = createBrowserSecureItems()
  // The app and the launch screen share this one, so it has to be open before the object below is
  // built.
  const syncStorage = openSyncStorage()
  // The absent facilities come first, so that whatever is named after them takes their place;
  // moved to the end, they would cover the working ones. The cloud drive is added only on a
  // condition: spreading false adds no key, and then whatever the absent facilities hold under
  // that name stays.
  return {
    ...absentFacilities,
    appExit: createAppExit(),
    appRestart: {
      restart: ({ atFirstPage = false } = {}) => {
        // Keeps the address, so the user comes back to the page that was open.
        if (!atFirstPage) return window.location.reload()
        // This has to precede the change of address, which ends the page and its scripts.
        letExitGo()
        // Unlike an ordinary change of address, this leaves no entry for the old page in the
        // history, so going back doesn't lead to it.
        window.location.replace('/')
      },
    },
    appState,
    archive: createArchive({ files }),
    backKey: createBackKey(),
    bluetooth: createBluetooth(),
    camera: createCamera(),
    clipboard: createClipboard(),
    ...(hasSimulatedDrive() && { cloudDrive: createSimulatedCloudDrive({ requests, secureItems }) }),
    device: createDevice(),
    files,
    haptics: createHaptics(),
    images: createImages(),
    keepAwake: createKeepAwake({ appState }),
    keyValueStorage: createKeyValueStorage(),
    lastingStorage: createLastingStorage(),
    launchScreen: createLaunchScreen({ storage: syncStorage }),
    links: createBrowserLinks(),
    locale: createLocale(),
    logFiles: createLogFiles({ files, appState }),
    loginProvider: createSimulatedLoginProvider({ requests, secureItems }),
    nfc: createNfc(),
    notifications: createNotifications(),
    objectDatabase,
    photos: createPhotos(),
    promiseErrors: createPromiseErrors(),
    reachability: createBrowserReachability(),
    requests,
    screenCapture: createScreenCapture({ appState }),
    secureItems,
    sharing: createSharing({ files }),
    syncStorage,
    systemBars: createSystemBars(),
    viewCapture: createViewCapture(),
    webView: createWebView(),
  }
}
