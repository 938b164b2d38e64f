/*
 * Builds the description of the wallet that a site's page gets, from the user's default wallet
 * settings and the platform flags. The list of excluded sites is cut down to the asking origin:
 * with two sites excluded, each sees itself alone.
 */
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { BackgroundApi } from '../../api/BackgroundApi'

/** The wallet as a site's page learns of it. Of the other sites that the user has, it learns nothing. */
export async function describeWallet({
  backgroundApi,
  origin,
}: {
  backgroundApi: BackgroundApi
  origin: string
}) {
  const settings = await backgroundApi.serviceContextMenu.getDefaultWalletSettings()
  const { isRuntimeBrowser, isRuntimeChrome, isRuntimeFirefox, isNativeIOS, isNativeAndroid } = platformEnv
  const { isDesktopWin, isDesktopLinux, isDesktopMac } = platformEnv
  // Several flags are fixed, not read: pages are told of a native app, never of an extension or a
  // desktop.
  return {
    enableExtContentScriptReloadButton: false,
    platform: 'app',
    version: platformEnv.version,
    disableExt: false,
    isDefaultWallet: settings.isDefaultWallet,
    excludedDappList: settings.excludedDappList.filter((site) => site === origin),
    isLegacy: false,
    platformEnv: {
      isRuntimeBrowser,
      isRuntimeChrome,
      isRuntimeFirefox,
      isWeb: false,
      isNative: true,
      isNativeIOS,
      isNativeAndroid,
      isExtension: false,
      isExtChrome: false,
      isExtFirefox: false,
      isDesktop: false,
      isDesktopWin,
      isDesktopLinux,
      isDesktopMac,
    },
  }
}
