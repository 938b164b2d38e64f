/*
 * Loads the accounts once, passes the rest of that same result on to get the notification wallets,
 * and converts both into sync entries. A read of all accounts also sets off the cleanup of those
 * found removed.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { NotificationSyncAccount } from '@shared/types/notification'

/** Reads the database once, however many accounts there are. */
export async function buildSyncAccounts({
  backgroundApi: { serviceAccount, serviceAppCleanup, serviceNotification },
  accountIds,
}: {
  backgroundApi: BackgroundApi
  /** All when missing. */
  accountIds?: string[]
}): Promise<{ syncAccounts: NotificationSyncAccount[] }> {
  const { accounts, accountsRemoved, indexedAccountsRemoved, ...all } = await serviceAccount.getAllAccounts({
    ids: accountIds,
    filterRemoved: true,
  })
  const notificationWallets = await serviceNotification.getNotificationWalletsWithAccounts(all)
  if (!accountIds && accountsRemoved) {
    // Not awaited, so the sync entries don't wait for the removal. A call for certain ids never
    // gets here.
    void runAndLogFailure('What removed accounts left behind stays', () =>
      serviceAppCleanup.cleanup({ accountsRemoved, indexedAccountsRemoved }),
    )
  }
  const { syncAccounts } = await serviceNotification.convertToSyncAccounts({
    dbAccounts: accounts,
    notificationWallets,
  })
  return { syncAccounts }
}
