import { platform } from '@platform/index'

const { version, buildNumber, commitHash } = platform.device.build

const facts = {
  isNative: true,
  isNativeAndroid: true,
  isNativeIOS: false,
  isNativeIOSPad: false,

  isWeb: false,
  isWebDappMode: false,
  isWebTouchable: false,
  isRuntimeBrowser: false,
  isRuntimeChrome: false,
  isRuntimeFirefox: false,

  isDesktop: false,
  isDesktopMac: false,
  isDesktopWin: false,
  isDesktopLinux: false,
  isMas: false,
  isAppleStoreEnv: false,

  isExtension: false,
  isExtChrome: false,
  isExtFirefox: false,
  isExtensionUi: false,
  isExtensionUiPopup: false,
  isExtensionUiSidePanel: false,
  isExtensionUiStandaloneWindow: false,
  isExtensionBackground: false,
  isExtensionBackgroundServiceWorker: false,

  isSupportDesktopBle: false,
  isSupportWebUSB: false,

  appPlatform: 'android',
  appChannel: 'direct',
  appFullName: 'Kelvra Android',
  /** Short name under which the firmware server knows the platform. */
  symbol: 'android',
  version,
  buildNumber,
  /** The script bundle is built with the app and has no number of its own. */
  bundleVersion: buildNumber,
  githubSHA: commitHash,
}

/** What this build is and where it runs. It answers as the Android app on every device. */
export const platformEnv: Readonly<typeof facts> = facts
