import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { setTimeoutPromised } from '@shared/helpers/timingHelpers'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { getAccountSafe, getAccountsInSameIndexedAccountId } from './getAccounts'

/** Tells which accounts show a new name. Listeners are called on a later timer turn. */
export const emitRenameDBAccountsEvent = ({
  db,
  indexedAccountId = '',
  accountId = '',
}: {
  db: LocalDatabase
  indexedAccountId?: string
  accountId?: string
}): Promise<void> =>
  setTimeoutPromised(() => {
    // Either may have been removed since.
    const indexedAccount = db.get({ store: 'IndexedAccount', id: indexedAccountId })
    const members = indexedAccount ? getAccountsInSameIndexedAccountId({ db, indexedAccountId }).accounts : []
    const account = getAccountSafe({ db, accountId })
    const accounts = account ? [...members, account] : members
    appEventBus.emit(EAppEventBusNames.RenameDBAccounts, { accounts })
  })
