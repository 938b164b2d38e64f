import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import { prepareToForget } from '../removal/prepareToForget'
import { removeTracesOfOwners } from '../removal/removeTracesOfOwners'

/** With what hangs on it. The accounts of an indexed account stay stored, but are listed no more. */
export async function removeAccount({
  backgroundApi,
  account,
  indexedAccount,
}: {
  backgroundApi: BackgroundApi
  account?: DBAccount
  indexedAccount?: DBIndexedAccount
}): Promise<void> {
  const accountId = account?.id
  const indexedAccountId = indexedAccount?.id
  const { localDb, serviceDApp, serviceDappSide, serviceDBBackup, servicePassword } = backgroundApi
  // An imported key may be nowhere else. Accounts of a phrase or a device can be added again.
  if (account && !account.indexedAccountId) {
    await servicePassword.confirmWalletChange(EReasonForNeedPassword.RemoveWallet)
  }
  const { accounts } = await localDb.getAllAccounts()
  const forget = await prepareToForget({
    backgroundApi,
    accounts: accounts.filter(
      (stored) =>
        stored.id === accountId || (indexedAccountId && stored.indexedAccountId === indexedAccountId),
    ),
  })
  if (accountId) {
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    // The daily copy lets go first: a key that it alone still had would be taken for lost, and offered again.
    await serviceDBBackup.expireBackup()
    await runAndLogFailure('The copy of a removed account may last for a day', () =>
      serviceDBBackup.removeBackupImportedAccount({ accountId }),
    )
    await localDb.removeAccount({ accountId, walletId })
    await serviceDApp.removeDappConnectionAfterAccountRemove({ accountId })
  }
  if (indexedAccountId) {
    await localDb.removeIndexedAccount({ indexedAccountId, walletId: indexedAccount.walletId })
    await serviceDApp.removeDappConnectionAfterAccountRemove({ indexedAccountId })
  }
  appEventBus.emit(EAppEventBusNames.AccountUpdate)
  appEventBus.emit(EAppEventBusNames.AccountRemove)

  await runAndLogFailure('What was kept of a removed account could not be erased', forget)
  void removeTracesOfOwners({ backgroundApi, removed: [{ accountId, indexedAccountId }] })
  if (!accountId) return
  if (accountHelpers.isExternalAccount({ accountId }))
    await serviceDappSide.disconnectExternalWallet({ account })
  void runAndLogFailure('A removed account could not be taken out of the backup', () =>
    serviceDBBackup.removeBackupImportedAccount({ accountId }),
  )
}
