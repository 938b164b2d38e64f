/*
 * Makes the lock item that carries encryptedSecurityPasswordR1ForServer, and reads it back from
 * the server's copy. Both ways pass their credential through getLockStaticSyncCredential before
 * creating the seal, so a change to that step on one side must be made on the other, or locks
 * can't be opened. Writing throws when something is missing, while reading returns undefined.
 */
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { KelvraError } from '@shared/errors'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { VudadServerUserInfo } from '@shared/types/member'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import type { CloudSyncCredential } from '../../../dbs/local/syncItems/RecordSyncManager'
import type { SyncPayload } from '../../../dbs/local/syncItems/SyncTarget'
import { createItemSeal, getLockStaticSyncCredential } from '../seal/createItemSeal'
import { readSyncPayload } from './readSyncPayload'

const { Lock } = EVudadCloudSyncDataType

/** Sealed, and ready for the server. */
export async function buildLockItem({
  backgroundApi: { serviceVudadCloudSync },
  syncCredential,
  encryptedSecurityPasswordR1ForServer,
}: {
  backgroundApi: BackgroundApi
  syncCredential: CloudSyncCredential | undefined
  encryptedSecurityPasswordR1ForServer: string | undefined
}): Promise<DBCloudSyncItem> {
  if (!syncCredential) throw new KelvraError('syncCredential is required for build flush lock')
  if (!encryptedSecurityPasswordR1ForServer) {
    throw new KelvraError('encryptedSecurityPasswordR1ForServer is required for build flush lock')
  }
  // Not sealed yet: the query only describes the record, dated by the server's time as this device
  // knows it.
  const item = await serviceVudadCloudSync.syncManagers.lock.buildSyncItemByDBQuery({
    dbRecord: { encryptedSecurityPasswordR1ForServer },
    dataTime: await serviceVudadCloudSync.timeNow(),
    isDeleted: false,
  })
  const seal = await createItemSeal(getLockStaticSyncCredential(syncCredential))
  const lockItem = item && (await seal.sealItem(item))
  // One check for two cases: no item could be built, or sealing left it without data.
  if (!lockItem?.data) throw new KelvraError('lockItem.data is not found')
  return lockItem
}

/** What the master password opens. Nothing if it isn't the lock of that member's current master password. */
export async function decodeServerLockItem({
  lockItem,
  serverUserInfo: { salt, pwdHash },
}: {
  lockItem: ServerSyncItem
  serverUserInfo: Pick<VudadServerUserInfo, 'salt' | 'pwdHash'>
}): Promise<SyncPayload<typeof Lock> | undefined> {
  // The server's salt and pwdHash are enough to build this, so no stored credential is needed
  // here. The third field gets a fixed word.
  const member = { vudadAccountSalt: salt, masterPasswordUUID: pwdHash, securityPasswordR1: 'lock' }
  const seal = await createItemSeal(getLockStaticSyncCredential(member))
  const item = await seal.readServerItem(lockItem)
  // A lock that opens but lacks a needed field gives undefined too, so callers have one case to
  // handle.
  return item && readSyncPayload({ dataType: Lock, rawData: item.rawData })
}
