/*
 * Matches links whose scheme contains "sui", first as a transfer that names a coin, then as a bare
 * address. Either way the address has to pass the validator for the Sui network, or the result is
 * null.
 */
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import { parsePayUrl } from '../parsePayUrl'
import type { QRCodeHandler } from '../QRCodeHandler'

/** An address, or a transfer of a coin. */
export const sui: QRCodeHandler = async (text, { backgroundApi, urlResult }) => {
  if (!urlResult?.data.urlSchema.toLowerCase().includes('sui')) return null
  const { serviceNetwork, serviceValidator } = backgroundApi
  const network = await serviceNetwork.getNetwork({ networkId: getNetworkIdsMap().sui })
  const checkIsValid = async (address: string) =>
    (await serviceValidator.localValidateAddress({ networkId: network.id, address })).isValid

  const payment = parsePayUrl(urlResult.data.url)
  if (payment && (await checkIsValid(payment.address))) {
    const { address, tokenAddress } = payment
    return { type: EQRCodeHandlerType.SUI, data: { network, address, tokenAddress } }
  }
  // Takes what follows the last "sui:", so "sui:0x1" gives "0x1". Without that lower-case prefix
  // nothing is left, and the result is null.
  const address = text.split('sui:').slice(1).at(-1)
  return address && (await checkIsValid(address))
    ? { type: EQRCodeHandlerType.SUI, data: { address, network } }
    : null
}
