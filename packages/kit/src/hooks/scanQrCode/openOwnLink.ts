/*
 * Sends codes that belong to the app to their pages: most by a direct navigation for their type,
 * the rest through the general deep link handler. The boolean tells the caller whether the code is
 * dealt with. After false nothing was opened, and the caller can go on to try other uses of it.
 */
import { rootNavigationRef } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { handleDeepLinkUrl } from '@kit/utils/handleDeepLinkUrl'
import { marketNavigation } from '@kit/utils/marketNavigation'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { EKelvraDeepLinkPath } from '@shared/links/EKelvraDeepLinkPath'
import {
  EAppUpdateRoutes,
  EModalRewardCenterRoutes,
  EModalRoutes,
  EModalSettingRoutes,
  ERootRoutes,
  ETabHomeRoutes,
  ETabRoutes,
} from '@shared/routes'
import type { QRCodeResult } from '@shared/types/qrCode'

/**
 * The element type includes undefined so that the first path segment of a link, which may be
 * missing, can be looked up without a check.
 */
const followedPaths: (string | undefined)[] = [
  EKelvraDeepLinkPath.url_account,
  EKelvraDeepLinkPath.market_detail,
  EKelvraDeepLinkPath.invite_share,
  EKelvraDeepLinkPath.invited_by_friend,
]

/** Opens the page of the app's that a link leads to, if there is one. */
export async function openOwnLink(
  { type, data, raw }: QRCodeResult,
  navigation: AppNavigation,
): Promise<boolean> {
  if (type === EQRCodeHandlerType.UPDATE_PREVIEW) {
    navigation.pushModal(EModalRoutes.AppUpdateModal, { screen: EAppUpdateRoutes.UpdatePreview })
    return true
  }
  if (type === EQRCodeHandlerType.SEND_PROTECTION) {
    navigation.pushModal(EModalRoutes.SettingModal, { screen: EModalSettingRoutes.SettingProtectModal })
    return true
  }
  if (type === EQRCodeHandlerType.REWARD_CENTER) {
    navigation.pushModal(EModalRoutes.MainModal, { screen: EModalRewardCenterRoutes.RewardCenter })
    return true
  }
  if (type === EQRCodeHandlerType.MARKET_DETAIL) {
    marketNavigation.openLink(data)
    return true
  }
  if (type === EQRCodeHandlerType.URL_ACCOUNT) {
    const { networkId, address } = data
    // Goes through the root navigator and names each level down to the landing page, so it doesn't
    // depend on which screen the scan began from.
    rootNavigationRef.navigate(ERootRoutes.Main, {
      screen: ETabRoutes.Home,
      params: { screen: ETabHomeRoutes.TabHomeUrlAccountLanding, params: { networkId, address } },
    })
    return true
  }
  // Of a deep link only the first path segment counts. A link with any other first segment gives
  // false, although its type is known, and is later described as an app link.
  const isOwn =
    type === EQRCodeHandlerType.VUDAD_TRANSFER ||
    (type === EQRCodeHandlerType.DEEPLINK && followedPaths.includes(data.urlPathList[0]))
  // The handler gets the raw text and not the parsed data, and is awaited, so its failure reaches
  // the caller instead of a true.
  if (isOwn) await handleDeepLinkUrl({ url: raw })
  return isOwn
}
