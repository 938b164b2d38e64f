import type { DBAccount } from '@shared/types/dbAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import type { ImportedCredential } from '@shared/types/importedCredential'
import type { RevealableSeed } from '@shared/types/revealableSeed'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'

export type TransferHDAccount = Pick<
  DBAccount,
  | 'id'
  | 'name'
  | 'address'
  | 'pathIndex'
  | 'indexedAccountId'
  | 'template'
  | 'path'
  | 'impl'
  | 'coinType'
  | 'createAtNetwork'
  | 'networks'
>

/** The networks on which an account index is to be created again. */
export type TransferCreateNetworkParams = {
  index: number
  customNetworks?: { networkId: string; deriveType: string }[]
}

export type TransferHDWallet = Pick<DBWallet, 'id' | 'name' | 'type' | 'backuped' | 'nextIds' | 'xfp'> & {
  accounts: TransferHDAccount[]
  accountIds: string[]
  accountIdsLength: number
  indexedAccountUUIDs: string[]
  indexedAccountUUIDsLength: number
  /** By index, also of those that have no address yet. */
  indexedAccountNames?: Record<number, string>
  walletOrder?: number
  avatarInfo?: WalletAvatarInfo
  version: number
  createNetworkParams?: TransferCreateNetworkParams[]
}

/** An imported or a watch-only account. */
export type TransferAccount = Pick<
  DBAccount,
  | 'id'
  | 'template'
  | 'name'
  | 'createAtNetwork'
  | 'networks'
  | 'impl'
  | 'coinType'
  | 'accountOrderSaved'
  | 'path'
  | 'type'
  | 'pub'
  | 'xpub'
  | 'xpubSegwit'
  | 'address'
> & {
  accountOrder?: number
  version: number
}

export type TransferPublicData = {
  /** `walletXfp` is the fingerprint of an HD wallet. */
  walletDetails: Record<string, { walletXfp?: string }>
  /** Milliseconds. */
  dataTime: number
  totalWalletsCount: number
  totalAccountsCount: number
}

export type TransferPrivateData = {
  /** All by id. */
  wallets: Record<string, TransferHDWallet>
  importedAccounts: Record<string, TransferAccount>
  watchingAccounts: Record<string, TransferAccount>
  /** Encrypted under the app password of the phone that sends them. */
  credentials: Record<string, string>
  decryptedCredentials?: Record<string, RevealableSeed | ImportedCredential>
  /** `decryptedCredentials` as stable JSON, encrypted as a whole under the sender's app password. */
  decryptedCredentialsHex?: string
}

/** The user's wallets on their way to another phone or into a cloud backup. */
export type TransferData = {
  /** Carries no secret. */
  isWatchingOnly: boolean
  isEmptyData?: boolean
  appVersion?: string
  /** Readable by everyone who gets hold of a cloud backup. */
  publicData?: TransferPublicData
  privateData: TransferPrivateData
}
