/*
 * Turns an incoming URL into at most one action in the app. A wallet connection URI found in the
 * URL is taken first and ends the handling; otherwise the URL must carry the app's own scheme, and
 * its first path segment picks a market coin, a device transfer, an invitation or an account page.
 * What opens from here waits for the unlock, while an invitation is handed on at once.
 */
import { Dialog, rootNavigationRef } from '@components/index'
import { whenAppUnlocked } from '@kit/provider/lock/whenAppUnlocked'
import { KELVRA_APP_DEEP_LINK_NAME } from '@shared/links/deepLinks'
import { EKelvraDeepLinkPath } from '@shared/links/EKelvraDeepLinkPath'
import { findWalletConnectUri } from '@shared/links/findWalletConnectUri'
import { parseUrl } from '@shared/links/parseUrl'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { ERootRoutes, ETabHomeRoutes, ETabRoutes } from '@shared/routes'
import { connectByLink } from './connectByLink'
import { marketNavigation } from './marketNavigation'
import { openDeviceTransfer } from './openDeviceTransfer'
import { openInvitation } from './openInvitation'

/** Anybody can make such a link, and be the other device. */
function askToPair(device: { code: string; server?: string }): void {
  const { formatMessage } = appLocale.intl
  Dialog.show({
    icon: 'ErrorOutline',
    tone: 'warning',
    title: formatMessage({ id: ETranslations.vudad_transfer_link_title }),
    description: formatMessage({ id: ETranslations.vudad_transfer_link_desc }),
    onConfirmText: formatMessage({ id: ETranslations.vudad_transfer_pair }),
    // The link's code and server reach the transfer page only through this confirmation; closing
    // the dialog drops them.
    onConfirm: () => openDeviceTransfer(device),
  })
}

/** Does what a link of the app's own, or one from a site that waits for a wallet, is for, as soon as the app is unlocked. */
export async function handleDeepLinkUrl({ url }: { url: string }): Promise<void> {
  const connectionUri = findWalletConnectUri(url)
  if (connectionUri) {
    await whenAppUnlocked()
    await connectByLink(connectionUri)
    return
  }
  const link = parseUrl(url)
  // A URL that parseUrl can't read ends here too, since undefined doesn't equal the scheme's name.
  if (link?.urlSchema !== KELVRA_APP_DEEP_LINK_NAME) return
  const [path] = link.urlPathList
  const { networkId, address, coinGeckoId, code, server } = link.urlParamList
  if (path === EKelvraDeepLinkPath.market_detail && coinGeckoId) {
    await whenAppUnlocked()
    marketNavigation.openCoin({ coinGeckoId })
  }
  if (path === EKelvraDeepLinkPath.cross_device_transfer && code) {
    await whenAppUnlocked()
    askToPair({ code, server })
  }
  if (path === EKelvraDeepLinkPath.invite_share || path === EKelvraDeepLinkPath.invited_by_friend) {
    // No unlock is awaited here, because openInvitation stores the code first and then waits by
    // itself.
    await openInvitation(code)
  }
  // The branches above don't return, so their paths come by here as well and end at the first
  // condition.
  if (path !== EKelvraDeepLinkPath.url_account || !networkId || !address) return

  await whenAppUnlocked()
  rootNavigationRef.navigate(ERootRoutes.Main, {
    screen: ETabRoutes.Home,
    params: { screen: ETabHomeRoutes.TabHomeUrlAccountLanding, params: { networkId, address } },
  })
}
