import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'

/** Waits for the dapp connections only. */
export async function cleanUpAfterWalletRemoval({
  backgroundApi: { serviceAccount, serviceDApp, serviceDBBackup },
  walletId,
  skipBackupWalletRemove = false,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  skipBackupWalletRemove?: boolean
}): Promise<void> {
  await serviceDApp.removeDappConnectionAfterWalletRemove({ walletId })
  void serviceAccount.cleanupOrphanedHyperLiquidAgentCredentials({ walletId })
  if (skipBackupWalletRemove) return
  void runAndLogFailure('A removed wallet could not be taken out of the backup', () =>
    serviceDBBackup.removeBackupHDWallet({ walletId }),
  )
}
