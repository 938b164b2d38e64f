/*
 * Describes, for each kind of synced data, what an item is built from and what it carries to other
 * devices. Records and Payloads are two tables keyed by the same data types; SyncTarget and
 * SyncPayload look their shapes up there. Both are indexed with the whole enum, so a new data type
 * doesn't compile until it has an entry in each table.
 */
import type { EVudadCloudSyncDataType as Type } from '@shared/enums/cloudSyncDataType'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBDevice } from '@shared/types/dbDevice'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import type { MarketWatchListItemV2 } from '@shared/types/marketWatchList'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'
import type { OwnedCustomToken } from '../../simple/customTokenRecords'
import type { BrowserBookmark } from '../../simple/entities/SimpleDbEntityBrowserBookmarks'
import type { CustomRpcInfo } from '../../simple/entities/SimpleDbEntityCustomRpc'
import type { WalletSyncPayload } from '../wallets/getWalletBySyncPayload'

/**
 * The local side. The entries with a targetId include the three named kinds, whose existing items
 * are looked up by that id.
 */
type Records = {
  [Type.Lock]: { targetId: 'lock'; encryptedSecurityPasswordR1ForServer: string }
  [Type.Wallet]: { targetId: string; wallet: RefilledWallet; dbDevice?: RefilledDevice }
  [Type.IndexedAccount]: {
    targetId: string
    wallet: DBWallet
    dbDevice?: DBDevice
    indexedAccount: DBIndexedAccount
  }
  [Type.Account]: { targetId: string; account: DBAccount }
  [Type.BrowserBookmark]: { bookmark: BrowserBookmark }
  [Type.AddressBook]: { addressBookItem: AddressBookItem }
  [Type.MarketWatchList]: { watchListItem: MarketWatchListItemV2 }
  [Type.CustomToken]: { customToken: OwnedCustomToken }
  [Type.CustomNetwork]: { customNetwork: ServerNetwork }
  [Type.CustomRpc]: { customRpc: CustomRpcInfo }
}

/** What an item is about. The record may not be stored yet, so its surroundings come along. */
export type SyncTarget<DataType extends Type = Type> = {
  /**
   * Builds one object type per data type and joins them into a union. For Wallet and Account that
   * gives a wallet target or an account target, never a mixture, so checking dataType tells which
   * other fields are there.
   */
  [Each in DataType]: { dataType: Each } & Records[Each]
}[DataType]

/** Records of the database, which exist beside their items and have a name. */
export type NamedSyncTarget = SyncTarget<Type.Wallet | Type.IndexedAccount | Type.Account>

/**
 * The travelling side, under the same keys as Records.
 */
type Payloads = {
  [Type.Lock]: { message: 'lock'; encryptedSecurityPasswordR1ForServer: string }
  [Type.Wallet]: WalletSyncPayload & { name: string; avatar?: WalletAvatarInfo }
  /**
   * Carries the payload fields of its wallet together with the index, in place of the wallet and
   * account records that the target holds.
   */
  [Type.IndexedAccount]: WalletSyncPayload & { index: number; name: string }
  [Type.Account]: { accountId: string; name: string }
  [Type.BrowserBookmark]: BrowserBookmark
  [Type.AddressBook]: Omit<AddressBookItem, 'id' | 'network'>
  [Type.MarketWatchList]: MarketWatchListItemV2
  /**
   * The accountId belongs to the target and is left out of what travels.
   */
  [Type.CustomToken]: Omit<OwnedCustomToken, 'accountId'>
  [Type.CustomNetwork]: ServerNetwork
  [Type.CustomRpc]: CustomRpcInfo
}

/** What travels of a record: no ids that only this device knows. */
export type SyncPayload<DataType extends Type = Type> = Payloads[DataType]

/** What the database reads of an item's content. */
export type NamedSyncPayload = { name?: string; avatar?: WalletAvatarInfo }
