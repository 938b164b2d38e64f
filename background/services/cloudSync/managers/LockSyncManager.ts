import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { CloudSyncManagerBase } from './CloudSyncManagerBase'

const { Lock } = EVudadCloudSyncDataType

type Secret = { encryptedSecurityPasswordR1ForServer: string }

/** The secret of all other items, under the master password. Only the server has it, and only a login reads it. */
export class LockSyncManager extends CloudSyncManagerBase<typeof Lock, Secret> {
  readonly dataType = Lock

  async buildSyncTargetByDBQuery({ dbRecord }: { dbRecord: Secret }) {
    return { dataType: Lock, targetId: 'lock', ...dbRecord } as const
  }

  protected readRecords = async () => []

  protected writeToScene = async () => []
}
