import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'

export type ScannedPayment = {
  address: string
  network: ServerNetwork
  /** Missing for the network's own coin. */
  tokenAddress?: string
}

/** Who a payment code asks to pay, and in what. Nothing for other codes, and for networks that the app doesn't know. */
export function readPayment({ type, data }: QRCodeResult): ScannedPayment | undefined {
  switch (type) {
    case EQRCodeHandlerType.ETHEREUM: {
      const { address, network, tokenAddress } = data
      // A payment of the chain's own coin is addressed to the recipient.
      return (
        network && { address, network, tokenAddress: tokenAddress === address ? undefined : tokenAddress }
      )
    }
    case EQRCodeHandlerType.SOLANA:
      // Without these the recipient can't tell whose money it is, and the standard forbids to pay.
      return data.address && !data.memo && !data.reference ? { ...data, address: data.address } : undefined
    case EQRCodeHandlerType.BITCOIN:
    case EQRCodeHandlerType.SUI:
    case EQRCodeHandlerType.LIGHTNING_NETWORK:
      return data.address ? data : undefined
    default:
      return undefined
  }
}

/** Only of the token that a code names does its amount count: 5 million of one may be worth 5 of the other. */
export const isAskedFor = (
  { tokenAddress }: Pick<ScannedPayment, 'tokenAddress'>,
  { address = '', isNative = address === '' }: Partial<Pick<TokenInfo, 'address' | 'isNative'>>,
): boolean => (tokenAddress === undefined ? isNative : tokenAddress.toLowerCase() === address.toLowerCase())
