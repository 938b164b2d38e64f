/*
 * Recognises links that open a place in the app. Most handlers go by the link parsed beforehand in
 * the context: web links must have one of the known origins, and migrate needs a link of the app's
 * own scheme. Only vudadTransfer reads the raw text and parses it itself. Each gives null for what
 * it doesn't know, so the next handler gets its turn.
 */
import { WEB_APP_URL, WEB_APP_URL_DEV, WEB_APP_URL_SHORT } from '@shared/constants/buildSettings'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { TRANSFER_DEEPLINK_URL } from '@shared/links/deepLinks'
import { readMarketPath, webAppOrigin } from '@shared/links/marketLinks'
import { parseUrl, type ParsedUrl } from '@shared/links/parseUrl'
import type { QRCodeContext, QRCodeHandler } from '../QRCodeHandler'

/**
 * Compared as whole origins, so a host that merely begins like one of these doesn't match.
 */
const webApps = [WEB_APP_URL, WEB_APP_URL_DEV, WEB_APP_URL_SHORT, webAppOrigin]

const findWebAppLink = ({ urlResult }: QRCodeContext): ParsedUrl | undefined =>
  urlResult && webApps.includes(urlResult.data.origin) ? urlResult.data : undefined

/**
 * The path has to be equal: "/reward-center/x" is no match for "/reward-center".
 */
const linkTo =
  (
    path: string,
    type:
      | EQRCodeHandlerType.REWARD_CENTER
      | EQRCodeHandlerType.SEND_PROTECTION
      | EQRCodeHandlerType.UPDATE_PREVIEW,
  ): QRCodeHandler =>
  async (_text, context) =>
    findWebAppLink(context)?.pathname === path ? { type, data: {} } : null

export const rewardCenter = linkTo('/reward-center', EQRCodeHandlerType.REWARD_CENTER)
export const sendProtection = linkTo('/send/protection', EQRCodeHandlerType.SEND_PROTECTION)
export const updatePreview = linkTo('/modal/update/preview', EQRCodeHandlerType.UPDATE_PREVIEW)

export const marketDetail: QRCodeHandler = async (_text, context) => {
  // For a foreign link both fall back, and the missing origin leads to null.
  const { origin, pathname = '' } = findWebAppLink(context) ?? {}
  const target = readMarketPath(pathname)
  return origin && target ? { type: EQRCodeHandlerType.MARKET_DETAIL, data: { origin, ...target } } : null
}

/** Somebody's address, to be looked at. */
export const urlAccount: QRCodeHandler = async (_text, context) => {
  const { origin, urlPathList = [] } = findWebAppLink(context) ?? {}
  // The first entry of a web link's path list is skipped here, whereas in migrate the page itself
  // comes first.
  const [, page, networkId, address] = urlPathList
  if (!origin || page !== 'url-account' || !networkId || !address) return null
  const { serviceNetwork } = context.backgroundApi
  // An unknown network means no match. The result carries the id as the link wrote it.
  const network = await serviceNetwork.getNetworkSafe({ networkId, code: networkId })
  return network ? { type: EQRCodeHandlerType.URL_ACCOUNT, data: { origin, networkId, address } } : null
}

export const migrate: QRCodeHandler = async (_text, { deeplinkResult }) => {
  // The address may be missing; the match stands without it.
  const [page, address] = deeplinkResult?.data.urlPathList ?? []
  return page === 'migrate' ? { type: EQRCodeHandlerType.MIGRATE, data: { address } } : null
}

/** Another phone of the user's, which wants to send or get wallets. */
export const vudadTransfer: QRCodeHandler = async (text) => {
  if (!text.startsWith(TRANSFER_DEEPLINK_URL)) return null
  const { code, server } = parseUrl(text)?.urlParamList ?? {}
  return code ? { type: EQRCodeHandlerType.VUDAD_TRANSFER, data: { code, server } } : null
}
