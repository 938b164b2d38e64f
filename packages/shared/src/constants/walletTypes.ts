import type { DBWalletType } from '@shared/types/dbWallet'

// A wallet record's `type`. Imported, watch-only and external accounts live in one wallet of each kind,
// whose id is its type.

export const WALLET_TYPE_HD = 'hd'
export const WALLET_TYPE_HW = 'hw'
/** An air-gap wallet, which signs through QR codes. */
export const WALLET_TYPE_QR = 'qr'
export const WALLET_TYPE_IMPORTED = 'imported'
export const WALLET_TYPE_WATCHING = 'watching'
export const WALLET_TYPE_EXTERNAL = 'external'

/** Where accounts of several wallets stand in one list, those of the lowest rank come first. */
export const walletTypeRanks: Record<DBWalletType, number> = {
  [WALLET_TYPE_HW]: 1,
  [WALLET_TYPE_QR]: 2,
  [WALLET_TYPE_HD]: 3,
  [WALLET_TYPE_IMPORTED]: 4,
  [WALLET_TYPE_EXTERNAL]: 5,
  [WALLET_TYPE_WATCHING]: 6,
}
