/*
 * Records name changes in bulk by comparing accounts with their earlier records, matched by id. It
 * only writes history; the accounts themselves are left as they are.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import type { DBAccount } from '@shared/types/dbAccount'

type NamedAccount = Pick<DBAccount, 'id' | 'name'>

/** For accounts that were added once more, under a name that may be another one. */
export async function addAccountNameChangeHistory({
  backgroundApi: { simpleDb },
  accounts,
  existsAccounts,
}: {
  backgroundApi: BackgroundApi
  accounts: NamedAccount[]
  /** As they were before. */
  existsAccounts: NamedAccount[]
}): Promise<void> {
  const oldNames = new Map(existsAccounts.map(({ id, name }) => [id, name]))
  const items = accounts.flatMap(({ id: entityId, name: value }) => {
    const oldValue = oldNames.get(entityId)
    // New accounts have no old name, and an empty name on either side leaves nothing to record, so
    // these yield no item.
    if (!oldValue || !value) return []
    const entityType = EChangeHistoryEntityType.Account
    return { entityType, entityId, contentType: EChangeHistoryContentType.Name, oldValue, value }
  })
  // Storage is not touched when nothing qualified.
  if (items.length > 0) await simpleDb.changeHistory.addChangeHistory({ items })
}
