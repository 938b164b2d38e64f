import type { AirGapAccountsInfo } from '@shared/types/airGapWallet'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBDevice } from '@shared/types/dbDevice'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'

// Stored records with what reads for display add to them. Lists sort by the orders; an item is moved by saving the mean
// of its new neighbours' orders.

export type DeviceSettings = {
  inputPinOnSoftware?: boolean
  inputPinOnSoftwareSupport?: boolean
}

export type RefilledDevice = DBDevice & {
  featuresInfo?: DeviceFeatures
  settings?: DeviceSettings
}

export type RefilledIndexedAccount = DBIndexedAccount & { order: number }

/** An account of an indexed account has that one's name. */
export type RefilledAccount = DBAccount & {
  /** Only accounts that are listed one by one have their place. */
  accountOrder?: number
  connectionInfo?: ExternalWalletConnectionInfo
}

export type RefilledWallet = DBWallet & {
  walletOrder: number
  avatarInfo?: WalletAvatarInfo
  associatedDeviceInfo?: RefilledDevice
  airGapAccountsInfo?: AirGapAccountsInfo
  /** On the standard wallet of a device, in lists that ask for it. */
  hiddenWallets?: RefilledWallet[]
  /** In lists with accounts: the first for wallets of single accounts, the second for all others. */
  dbAccounts?: RefilledAccount[]
  dbIndexedAccounts?: RefilledIndexedAccount[]
}
