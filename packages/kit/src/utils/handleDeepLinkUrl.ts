import { rootNavigationRef } from '@components/index'
import { whenAppUnlocked } from '@kit/provider/lock/whenAppUnlocked'
import { KELVRA_APP_DEEP_LINK_NAME } from '@shared/links/deepLinks'
import { EKelvraDeepLinkPath } from '@shared/links/EKelvraDeepLinkPath'
import { parseUrl } from '@shared/links/parseUrl'
import { ERootRoutes, ETabHomeRoutes, ETabRoutes } from '@shared/routes'

/** Opens the page that a link of the app's own leads to, as soon as the app is unlocked. */
export async function handleDeepLinkUrl({ url }: { url: string }): Promise<void> {
  const link = parseUrl(url)
  const isAccountLink =
    link?.urlSchema === KELVRA_APP_DEEP_LINK_NAME && link.urlPathList[0] === EKelvraDeepLinkPath.url_account
  const { networkId, address } = link?.urlParamList ?? {}
  if (!isAccountLink || !networkId || !address) return

  await whenAppUnlocked()
  rootNavigationRef.navigate(ERootRoutes.Main, {
    screen: ETabRoutes.Home,
    params: { screen: ETabHomeRoutes.TabHomeUrlAccountLanding, params: { networkId, address } },
  })
}
