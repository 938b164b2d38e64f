/*
 * Gathers the ports into one object type, through which the app reaches the phone. All imports are
 * of types, so this module loads no implementation at run time. No field is optional: where a
 * phone lacks something, its port is still there and tells so itself, as `nfc` does with the state
 * 'unsupported' or `push` with `isSupported`.
 */
import type { AppExit } from './appExit'
import type { AppRestart } from './appRestart'
import type { AppState } from './appState'
import type { Archive } from './archive'
import type { BackKey } from './backKey'
import type { Biometrics } from './biometrics'
import type { Bluetooth } from './bluetooth'
import type { Camera } from './camera'
import type { Clipboard } from './clipboard'
import type { CloudDrive } from './cloudDrive'
import type { Device } from './device'
import type { DualScreen } from './dualScreen'
import type { Files } from './files'
import type { Haptics } from './haptics'
import type { Images } from './images'
import type { KeepAwake } from './keepAwake'
import type { KeyValueStorage } from './keyValueStorage'
import type { LastingStorage } from './lastingStorage'
import type { LaunchScreen } from './launchScreen'
import type { Links } from './links'
import type { Locale } from './locale'
import type { LoginProvider } from './loginProvider'
import type { LogFiles } from './logFiles'
import type { Nfc } from './nfc'
import type { Notifications } from './notifications'
import type { ObjectDatabasePort } from './objectDatabase'
import type { PackageInstaller } from './packageInstaller'
import type { Photos } from './photos'
import type { PromiseErrors } from './promiseErrors'
import type { Push } from './push'
import type { Reachability } from './reachability'
import type { Requests } from './requests'
import type { ScreenCapture } from './screenCapture'
import type { SecureItems } from './secureItems'
import type { Sharing } from './sharing'
import type { SiteData } from './siteData'
import type { SyncStorage } from './syncStorage'
import type { SystemBars } from './systemBars'
import type { ViewCapture } from './viewCapture'
import type { WebView } from './webView'

/** Everything that the app asks of the phone it runs on. */
export type Platform = {
  appExit: AppExit
  appRestart: AppRestart
  appState: AppState
  archive: Archive
  backKey: BackKey
  biometrics: Biometrics
  bluetooth: Bluetooth
  camera: Camera
  clipboard: Clipboard
  cloudDrive: CloudDrive
  device: Device
  dualScreen: DualScreen
  files: Files
  haptics: Haptics
  images: Images
  keepAwake: KeepAwake
  keyValueStorage: KeyValueStorage
  lastingStorage: LastingStorage
  launchScreen: LaunchScreen
  links: Links
  /**
   * Has no subscription, so a language changed in the system shows only when `current` is called
   * again, for instance once `appState` tells 'active'.
   */
  locale: Locale
  logFiles: LogFiles
  loginProvider: LoginProvider
  nfc: Nfc
  notifications: Notifications
  /**
   * This port only opens, finds and deletes databases; records are read and written through the
   * `ObjectDatabase` that `open` gives.
   */
  objectDatabase: ObjectDatabasePort
  /**
   * The steps share one `path`: `download` and `downloadSignature` come first, as both checks need
   * what they leave there, and `install` waits until both checks have resolved.
   */
  packageInstaller: PackageInstaller
  photos: Photos
  promiseErrors: PromiseErrors
  push: Push
  reachability: Reachability
  /**
   * A reply with status 500 resolves `send` just as one with 200 does, so callers have to look at
   * `status`.
   */
  requests: Requests
  screenCapture: ScreenCapture
  secureItems: SecureItems
  sharing: Sharing
  siteData: SiteData
  syncStorage: SyncStorage
  systemBars: SystemBars
  viewCapture: ViewCapture
  webView: WebView
}
