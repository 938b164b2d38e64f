import type { EVudadCloudSyncDataType as Type } from '@shared/enums/cloudSyncDataType'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import type { NamedSyncPayload, NamedSyncTarget, SyncTarget } from './SyncTarget'

/** Opens the items of one member. */
export type CloudSyncCredential = {
  masterPasswordUUID: string
  securityPasswordR1: string
  vudadAccountSalt: string
}

/** By target id; nothing for targets that were never synced. */
export type ExistingSyncItemsInfo = Record<
  string,
  { syncPayload: NamedSyncPayload; syncItem: DBCloudSyncItem; target: NamedSyncTarget }
>

/** The cloud sync's part in writing records of one kind. */
export type RecordSyncManager<Stored, Target> = {
  /** The same on all devices of the user, whatever their clocks say. */
  timeNow: () => Promise<number>

  /** Nothing when the record can't be synced. */
  buildSyncItemByDBQuery: (args: {
    dbRecord: Stored
    isDeleted: boolean
    dataTime: number
  }) => Promise<DBCloudSyncItem | undefined>

  buildSyncTargetByDBQuery: (args: { dbRecord: Stored }) => Promise<Target | undefined>

  /** The key is the id of the target's item. */
  buildSyncKeyAndPayload: (args: { target: Target }) => Promise<{ key?: string }>

  /** Finds what was synced of records before they are created, and makes items for the others. */
  buildExistingSyncItemsInfo: (args: {
    tx?: LocalDbTransaction
    targets: NamedSyncTarget[]
    /** For records that say nothing of their own yet: any other version of the item is newer. */
    useCreateGenesisTime?: (args: { target: NamedSyncTarget }) => boolean | Promise<boolean>
    onExistingSyncItemsInfo: (info: ExistingSyncItemsInfo) => void | Promise<void>
  }) => Promise<{
    existingSyncItemsInfo: ExistingSyncItemsInfo
    existingSyncItems: DBCloudSyncItem[]
    newSyncItems: DBCloudSyncItem[]
  }>

  /** Adds the new items, runs the function, then starts the sync with the server. */
  txWithSyncFlowOfDBRecordCreating: <Result>(args: {
    tx: LocalDbTransaction
    runDbTxFn: (args: { tx: LocalDbTransaction }) => Promise<Result>
    newSyncItems: DBCloudSyncItem[]
    existingSyncItems: DBCloudSyncItem[]
    skipServerSyncFlow?: boolean
  }) => Promise<Result>
}

/** What the database needs of the cloud sync. */
export type DatabaseCloudSync = {
  syncManagers: {
    wallet: RecordSyncManager<RefilledWallet, SyncTarget<Type.Wallet>>
    account: RecordSyncManager<DBAccount, SyncTarget<Type.Account>>
    indexedAccount: RecordSyncManager<DBIndexedAccount, SyncTarget<Type.IndexedAccount>>
  }
  apiUploadItems: (args: { localItems: DBCloudSyncItem[] }) => Promise<void>
}
