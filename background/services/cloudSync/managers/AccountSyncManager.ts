/*
 * Keeps the names of accounts without an indexed account the same on all devices: records become
 * targets here, and a name that came from elsewhere is written by `rename`.
 */
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { DBAccount } from '@shared/types/dbAccount'
import { NamedRecordSyncManager } from './NamedRecordSyncManager'
import type { Naming } from './NamedRecordSyncManager'

const { Account } = EVudadCloudSyncDataType

/** Imported and watched accounts. Those of wallets have the names of their indexed accounts. */
export class AccountSyncManager extends NamedRecordSyncManager<typeof Account, DBAccount> {
  readonly dataType = Account

  async buildSyncTargetByDBQuery({ dbRecord: account }: { dbRecord: DBAccount }) {
    return { dataType: Account, targetId: account.id, account } as const
  }

  protected async readRecords() {
    const db = await this.backgroundApi.localDb.ready
    // Lets through more than is synced: `identify` gives an id to imported and watched accounts
    // alone.
    return db.getAll({ store: 'Account' }).filter(({ indexedAccountId }) => !indexedAccountId)
  }

  protected override isDefault({ name }: DBAccount): boolean {
    // "Account 3" counts as a default, "Account 3b" doesn't. A default gets the earliest time, so
    // a name that somebody chose wins over it.
    return /^Account \d+$/.test(name)
  }

  protected isNamed({ dbRecord, payload }: Naming<typeof Account, DBAccount>): boolean {
    return dbRecord.name === payload.name
  }

  protected rename({ dbRecord, payload: { name } }: Naming<typeof Account, DBAccount>) {
    const { serviceAccount } = this.backgroundApi
    const here = { skipSaveLocalSyncItem: true, skipEventEmit: true }
    return serviceAccount.setAccountName({ ...here, accountId: dbRecord.id, name })
  }
}
