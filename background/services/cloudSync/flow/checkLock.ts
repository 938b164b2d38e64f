import { vudadMasterPasswordPersistAtom } from '@background/states/atoms'
import { sha256 } from '@secret/index'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SyncCheckReply } from '@shared/types/syncRequests'
import { buildRawKey, rawKeyToHashKey } from '../items/buildSyncItem'
import type { SyncKeys } from './createSyncKeys'

const { Lock } = EVudadCloudSyncDataType

/** Has the server send the lock, whatever its date: who replaces it chooses that, too. */
export const askForLock = async () => ({
  key: await rawKeyToHashKey(buildRawKey(Lock, 'lock')),
  dataType: Lock,
  dataTimestamp: 0,
})

/**
 * New devices prove the master password by the lock. Only a new master password brings another one, but whoever has the
 * login alone can replace it, and the right password would seem wrong there. The member hears of each change once.
 */
export async function checkLock({
  keys: { credential },
  lockKey,
  reply: { updated, obsoleted },
}: {
  keys: SyncKeys
  lockKey: string
  reply: Pick<SyncCheckReply, 'updated' | 'obsoleted'>
}): Promise<void> {
  const lock = updated.find(({ key }) => key === lockKey)
  if (!lock && !obsoleted.includes(lockKey)) return
  const text = lock && !lock.isDeleted ? lock.data : ''
  const lockHash = bytesHelpers.bytesToHex(await sha256(bytesHelpers.utf8ToBytes(text)))
  let isReplaced = false
  await vudadMasterPasswordPersistAtom.set((local) => {
    // Another password may have been entered meanwhile.
    if (local.masterPasswordUUID !== credential.masterPasswordUUID || local.lockHash === lockHash)
      return local
    isReplaced = local.lockHash !== undefined || !text
    return { ...local, lockHash }
  })
  if (isReplaced) appEventBus.emit(EAppEventBusNames.VudadLockReplaced, undefined)
}
