import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { removeTracesOfOwners } from '../removal/removeTracesOfOwners'

/** Waits for the dapp connections only. */
export async function cleanUpAfterWalletRemoval({
  backgroundApi,
  walletId,
  skipBackupWalletRemove = false,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  skipBackupWalletRemove?: boolean
}): Promise<void> {
  const { serviceDApp, serviceDBBackup } = backgroundApi
  await serviceDApp.removeDappConnectionAfterWalletRemove({ walletId })
  void removeTracesOfOwners({ backgroundApi, walletId })
  if (skipBackupWalletRemove) return
  void runAndLogFailure('A removed wallet could not be taken out of the backup', () =>
    serviceDBBackup.removeBackupHDWallet({ walletId }),
  )
}
