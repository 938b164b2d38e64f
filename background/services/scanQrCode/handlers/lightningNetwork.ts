/*
 * Matches text that starts with lower-case "lnurl" and has the lightning service look up what it
 * leads to.
 */
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { QRCodeHandler } from '../QRCodeHandler'

/** A service that wants to be paid, pays out or lets in. */
export const lightningNetwork: QRCodeHandler = async (text, { backgroundApi }) => {
  if (!text.startsWith('lnurl')) return null
  const { serviceLightning, serviceNetwork } = backgroundApi
  const network = await serviceNetwork.getNetwork({ networkId: getNetworkIdsMap().lightning })
  // If this throws, findMatch moves on to the next handler. Without details the match still
  // stands, with tag and k1 undefined.
  const details = await serviceLightning.findAndValidateLnurl({ toVal: text, networkId: network.id })
  return {
    type: EQRCodeHandlerType.LIGHTNING_NETWORK,
    data: { address: text, network, tag: details?.tag, k1: details?.url },
  }
}
