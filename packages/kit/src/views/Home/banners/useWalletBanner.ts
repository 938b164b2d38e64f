/*
 * Turns a press on a banner into one of three moves. An internal staking link opens a detail page
 * in Earn, a banner with a mode is treated like a notification payload, and a remaining link goes
 * through the QR code parser. The branches are tried in that order and exclude each other, so a
 * banner with neither mode nor link is just logged.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useParseQRCode } from '@kit/hooks/scanQrCode/useParseQRCode'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { EarnNavigation } from '@kit/views/Earn/earnUtils'
import { readProductHref } from '@kit/views/Earn/home/readProductHref'
import { EQRCodeHandlerNames } from '@shared/enums/qrCode'
import { openUrlExternal } from '@shared/links/openUrl'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { parseNotificationPayload } from '@shared/notifications/parseNotificationPayload'
import type { WalletBanner } from '@shared/types/walletBanner'

const handlers = [
  EQRCodeHandlerNames.marketDetail,
  EQRCodeHandlerNames.sendProtection,
  EQRCodeHandlerNames.rewardCenter,
  EQRCodeHandlerNames.updatePreview,
]

/** Goes where a banner leads. */
export function useWalletBanner({ account, network }: Pick<ActiveAccountInfo, 'account' | 'network'>) {
  const navigation = useAppNavigation()
  const { parse } = useParseQRCode()
  const handleBannerOnPress = async ({ id, href, hrefType, mode, payload }: WalletBanner): Promise<void> => {
    defaultLogger.wallet.walletBanner.walletBannerClicked({ bannerId: id, type: 'jump' })
    // An internal staking link from which no product can be read ends here: mode and plain link
    // are not tried after it.
    if (hrefType === 'internal' && href?.includes('/defi/staking')) {
      const product = readProductHref(href)
      if (product) EarnNavigation.pushDetailPageFromDeeplink(navigation, product)
    } else if (mode) {
      parseNotificationPayload(mode, payload, () => undefined)
    } else if (href) {
      const place = { account, network }
      await parse(href, { handlers, autoHandleResult: true, defaultHandler: openUrlExternal, ...place })
    }
  }
  return { handleBannerOnPress }
}
