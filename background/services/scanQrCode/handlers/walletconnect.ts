import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { WALLET_CONNECT_DEEP_LINK_NAME } from '@shared/links/deepLinks'
import { parseUrl } from '@shared/links/parseUrl'
import type { QRCodeHandler } from '../QRCodeHandler'

/** A site that wants to be connected, by itself or within a link of the app's. */
export const walletconnect: QRCodeHandler = async (_text, { urlResult, deeplinkResult }) => {
  const { urlPathList, urlParamList } = deeplinkResult?.data ?? {}
  const link =
    urlPathList?.[0] === WALLET_CONNECT_DEEP_LINK_NAME ? parseUrl(urlParamList?.uri ?? '') : urlResult?.data
  if (link?.urlSchema !== WALLET_CONNECT_DEEP_LINK_NAME) return null
  const [, version] = link.urlPathList[0]?.split('@') ?? []
  return { type: EQRCodeHandlerType.WALLET_CONNECT, data: { version, wcUri: link.url } }
}
