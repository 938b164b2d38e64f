/*
 * Holds the switches for developers in three stored atoms: general settings, firmware updates and
 * notifications. Only the first one has an `enabled` flag for developer mode as a whole. The
 * settings stay in storage while the mode is off, so a reader who wants them to count only in
 * developer mode has to check `enabled` as well.
 */
import type { ApiEndpoint } from '@shared/endpoints/endpoints'
import { ETabRoutes } from '@shared/routes/tabs/ETabRoutes'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** Most readers heed a setting only while developer mode is on. */
export type DevSettings = {
  enableTestEndpoint?: boolean
  /** In the place of our own servers. */
  apiEndpoints?: readonly ApiEndpoint[]
  showDevOverlayWindow?: boolean
  disableSolanaPriorityFee?: boolean
  enableMockHighTxFee?: boolean
  disableAllShortcuts?: boolean
  webviewDebuggingEnabled?: boolean
  strictSignatureAlert?: boolean
  enableAnalyticsRequest?: boolean
  showPerformanceMonitor?: boolean
  /**
   * `selectedTab` can be null even when `enabled` is true, so check both before opening a tab.
   */
  autoNavigation?: { enabled: boolean; selectedTab: ETabRoutes | null }
  useLocalTradingViewUrl?: boolean
  usbCommunicationMode?: 'webusb' | 'bridge'
  disableIpTableInProd?: boolean
  forceIpTableStrict?: boolean
  allowAddSameHDWallet?: boolean
  /** Transactions are signed and not sent. */
  alwaysSignOnlySendTx?: boolean
  showPerpsRenderStats?: boolean
  /** The cloud sync also for members whom the server doesn't offer it. */
  showVudadTest?: boolean
}

/**
 * `settings` may be missing, so read it with optional chaining and treat undefined as not set.
 */
export type DevSettingsPersist = { enabled: boolean; settings?: DevSettings }

/**
 * A switch can be on here while developer mode is off: `showPerformanceMonitor` starts as true and
 * `enabled` as false. Settings without an entry, such as `alwaysSignOnlySendTx`, start as
 * undefined, which counts as off in a plain truth check.
 */
export const { target: devSettingsPersistAtom, use: useDevSettingsPersistAtom } =
  globalAtom<DevSettingsPersist>({
    name: EAtomNames.devSettingsPersistAtom,
    initialValue: {
      enabled: false,
      settings: {
        enableTestEndpoint: false,
        showDevOverlayWindow: undefined,
        disableSolanaPriorityFee: false,
        enableMockHighTxFee: false,
        disableAllShortcuts: false,
        webviewDebuggingEnabled: false,
        strictSignatureAlert: false,
        enableAnalyticsRequest: false,
        showPerformanceMonitor: true,
        autoNavigation: { enabled: false, selectedTab: ETabRoutes.Discovery },
        useLocalTradingViewUrl: false,
        usbCommunicationMode: 'webusb',
        disableIpTableInProd: false,
        forceIpTableStrict: false,
      },
    },
    persist: true,
  })

/**
 * Serves both as the atom's first value and as the source of its type, so a new flag is added here
 * alone. All flags start as false.
 */
export const initialFirmwareUpdateDevSettings = {
  lowBatteryLevel: false,
  shouldUpdateBridge: false,
  shouldUpdateFullRes: false,
  shouldUpdateFromWeb: false,
  allIsUpToDate: false,
  usePreReleaseConfig: false,
  forceUpdateResEvenSameVersion: false,
  forceUpdateFirmware: false,
  forceUpdateOnceFirmware: false,
  forceUpdateBle: false,
  forceUpdateOnceBle: false,
  forceUpdateBootloader: false,
  forceUpdateOnceBootloader: false,
  updateDevDeviceBootloaderOnAppAllowed: false,
  showDeviceDebugLogs: false,
  showAutoCheckHardwareUpdatesToast: false,
  forceUpdateBtcOnlyUniversalFirmware: false,
}

/**
 * Derived from the object above: each flag is a required boolean.
 */
export type FirmwareUpdateDevSettings = typeof initialFirmwareUpdateDevSettings

export const { target: firmwareUpdateDevSettingsPersistAtom, use: useFirmwareUpdateDevSettingsPersistAtom } =
  globalAtom({
    name: EAtomNames.firmwareUpdateDevSettingsPersistAtom,
    initialValue: initialFirmwareUpdateDevSettings,
    persist: true,
  })

/**
 * Two of the flags are worded as "disabled", so false leaves the web socket and mobile push on.
 */
export const { target: notificationsDevSettingsPersistAtom, use: useNotificationsDevSettingsPersistAtom } =
  globalAtom({
    name: EAtomNames.notificationsDevSettingsPersistAtom,
    initialValue: { showMessagePushSource: false, disabledWebSocket: false, disabledMobilePush: false },
    persist: true,
  })
