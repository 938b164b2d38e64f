/*
 * Renames one account or indexed account. The record is read first, since its old name is needed
 * both to see whether anything changes and for the history entry at the end. Between the two come
 * the write and the event.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

export type RenamingOptions = {
  shouldCheckDuplicate?: boolean
  /**
   * Handed on to the database unread.
   */
  skipSaveLocalSyncItem?: boolean
  /**
   * Lets a caller that renames several records send one event for all.
   */
  skipEventEmit?: boolean
}

/** Does nothing without a new name, or when there is nothing to be renamed. */
export async function setAccountName({
  backgroundApi: { localDb, simpleDb },
  skipEventEmit = false,
  ...renaming
}: RenamingOptions & {
  backgroundApi: BackgroundApi
  /** Wins over the indexed account. */
  accountId?: string
  indexedAccountId?: string
  name: string
}): Promise<void> {
  const { accountId = '', indexedAccountId = '', name: value } = renaming
  const record = accountId
    ? await localDb.getAccountSafe({ accountId })
    : await localDb.getIndexedAccountSafe({ id: indexedAccountId })
  if (!value || !record || record.name === value) return

  // If this rejects, as for a taken name, neither event nor history entry follows.
  await localDb.setAccountName(renaming)
  if (!skipEventEmit) appEventBus.emit(EAppEventBusNames.AccountUpdate)
  // A record that had no name is renamed, but has no old value to remember.
  if (!record.name) return
  const item = {
    entityType: accountId ? EChangeHistoryEntityType.Account : EChangeHistoryEntityType.IndexedAccount,
    entityId: accountId || indexedAccountId,
    contentType: EChangeHistoryContentType.Name,
    oldValue: record.name,
    value,
  }
  await simpleDb.changeHistory.addChangeHistory({ items: [item] })
}
