import { EQRCodeHandlerNames as Name } from '@shared/enums/qrCode'

/** What a scan looks for, the first that fits wins. */
export const PARSE_HANDLER_NAMES = {
  all: [
    Name.bitcoin,
    Name.ethereum,
    Name.solana,
    Name.walletconnect,
    Name.migrate,
    Name.animation,
    Name.urlAccount,
    Name.marketDetail,
    Name.rewardCenter,
    Name.sendProtection,
    Name.updatePreview,
    Name.vudadTransfer,
    Name.sui,
    Name.lightningNetwork,
  ],
  animation: [Name.animation],
  none: [],
} satisfies Record<string, readonly Name[]>

/** For fields that take an address. */
export const ADDRESS_HANDLER_NAMES: readonly Name[] = [
  Name.bitcoin,
  Name.ethereum,
  Name.solana,
  Name.walletconnect,
  Name.sui,
  Name.lightningNetwork,
]
