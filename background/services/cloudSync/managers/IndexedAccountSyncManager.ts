/*
 * Keeps the names of indexed accounts the same on all devices. An account is recognised by its
 * wallet and index, so both the wallet and its device are looked up for each target before an item
 * can be built.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import { NamedRecordSyncManager } from './NamedRecordSyncManager'
import type { Naming } from './NamedRecordSyncManager'

const { IndexedAccount } = EVudadCloudSyncDataType

export class IndexedAccountSyncManager extends NamedRecordSyncManager<
  typeof IndexedAccount,
  DBIndexedAccount
> {
  readonly dataType = IndexedAccount

  async buildSyncTargetByDBQuery({ dbRecord: indexedAccount }: { dbRecord: DBIndexedAccount }) {
    const db = await this.backgroundApi.localDb.ready
    const { id: targetId, walletId } = indexedAccount
    const wallet = db.get({ store: 'Wallet', id: walletId })
    const dbDevice = db.get({ store: 'Device', id: wallet?.associatedDevice ?? '' })
    // Without its wallet the account can't be identified: the result is undefined, and no item is
    // built for it.
    return wallet && ({ dataType: IndexedAccount, targetId, wallet, dbDevice, indexedAccount } as const)
  }

  protected async readRecords() {
    return (await this.backgroundApi.localDb.ready).getAll({ store: 'IndexedAccount' })
  }

  protected override isDefault({ name, index }: DBIndexedAccount): boolean {
    // Indexes start at 0 and names at 1: index 0 is compared with the name for number 1. A renamed
    // account fails this, so its name isn't dated as a default.
    return name === accountHelpers.buildBaseAccountName({ nextAccountId: index + 1 })
  }

  protected isNamed({ dbRecord, payload }: Naming<typeof IndexedAccount, DBIndexedAccount>): boolean {
    return dbRecord.name === payload.name
  }

  protected rename({ dbRecord, payload: { name } }: Naming<typeof IndexedAccount, DBIndexedAccount>) {
    const { serviceAccount } = this.backgroundApi
    const here = { skipSaveLocalSyncItem: true, skipEventEmit: true }
    return serviceAccount.setAccountName({ ...here, indexedAccountId: dbRecord.id, name })
  }
}
