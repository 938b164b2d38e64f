import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'

/** With what hangs on it. The accounts of an indexed account stay stored, but are listed no more. */
export async function removeAccount({
  backgroundApi: { localDb, serviceAccount, serviceDApp, serviceDappSide, serviceDBBackup },
  account,
  indexedAccount,
}: {
  backgroundApi: BackgroundApi
  account?: DBAccount
  indexedAccount?: DBIndexedAccount
}): Promise<void> {
  const accountId = account?.id
  const indexedAccountId = indexedAccount?.id
  if (accountId) {
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    await localDb.removeAccount({ accountId, walletId })
    await serviceDApp.removeDappConnectionAfterAccountRemove({ accountId })
  }
  if (indexedAccountId) {
    await localDb.removeIndexedAccount({ indexedAccountId, walletId: indexedAccount.walletId })
    await serviceDApp.removeDappConnectionAfterAccountRemove({ indexedAccountId })
  }
  appEventBus.emit(EAppEventBusNames.AccountUpdate)
  appEventBus.emit(EAppEventBusNames.AccountRemove)

  void serviceAccount.cleanupOrphanedHyperLiquidAgentCredentials({ accountId, indexedAccountId })
  if (!accountId) return
  if (accountHelpers.isExternalAccount({ accountId }))
    await serviceDappSide.disconnectExternalWallet({ account })
  void runAndLogFailure('A removed account could not be taken out of the backup', () =>
    serviceDBBackup.removeBackupImportedAccount({ accountId }),
  )
}
