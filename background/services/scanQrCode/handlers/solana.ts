import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { QRCodeHandler } from '../QRCodeHandler'

/** A transfer by Solana Pay. */
export const solana: QRCodeHandler = async (_text, { backgroundApi, urlResult }) => {
  if (!urlResult?.data.urlSchema.toLowerCase().includes('solana')) return null
  const { urlParamList, urlPathList } = urlResult.data
  const { 'spl-token': splToken, ...others } = urlParamList
  // Some shops name a token in words of their own. As many SOL may be worth far more.
  const hasOtherToken = Object.keys(others).some((name) => /^(spl|token|contract|asset|mint)/i.test(name))
  if (!splToken && hasOtherToken) return null
  const [recipient] = urlPathList
  // Asks to sign whatever the server behind the link says.
  if (/^https(:|%3a)/i.test(recipient)) return null
  return {
    type: EQRCodeHandlerType.SOLANA,
    data: {
      ...urlParamList,
      splToken,
      recipient,
      tokenAddress: splToken,
      network: await backgroundApi.serviceNetwork.getNetwork({ networkId: getNetworkIdsMap().sol }),
      address: recipient,
    },
  }
}
