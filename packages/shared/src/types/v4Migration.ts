import type { ErrorProps } from '../errors/ErrorProps'
import type { V4DBNetwork } from './v4Records'
import type { WalletAvatarInfo } from './walletAvatarInfo'

/** A phrase or key that the user may write down before the move. */
export type V4BackupItem = { backupId: string; name: string; avatar?: WalletAvatarInfo } & (
  | { type: 'hd'; hdWalletId: string }
  | { type: 'imported'; accountId: string; address: string }
)

export type V4BackupSection = { type: V4BackupItem['type']; data: V4BackupItem[] }

export type V4MigrationKind =
  | 'wallet'
  | 'account'
  | 'addressBook'
  | 'history'
  | 'bookmarks'
  | 'settings'
  | 'biometrics'
  | 'tokens'

/** What stayed behind, as the user knows it. */
export type V4NotMoved = { kind: V4MigrationKind; name: string; reason: ErrorProps }

export type V4MigrationSummary = {
  /** Those moved by an earlier run included. */
  wallets: number
  accounts: number
  /** Phrases or keys stay on the phone under the old password. */
  hasOldSecrets: boolean
  notMoved: V4NotMoved[]
}

export type V4CustomRpcUrls = { networkId: string; networkName: string; rpcUrls: string[] }

export type V4NetworkWithTokens = { network: V4DBNetwork; tokens: { address: string }[] }
