/*
 * Clears up after wallets were removed. Dapp connections go first, one wallet after another, and a
 * failure there rejects before the rest starts. The traces of the owners and the backup entries
 * are then cleared side by side, and the caller gets its answer before they are done.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { removeTracesOfOwners } from '../removal/removeTracesOfOwners'

/** Waits for the dapp connections only. */
export async function cleanUpAfterWalletRemoval({
  backgroundApi,
  wallets,
  skipBackupWalletRemove = false,
}: {
  backgroundApi: BackgroundApi
  wallets: { walletId: string; hash?: string }[]
  skipBackupWalletRemove?: boolean
}): Promise<void> {
  const { serviceDApp, serviceDBBackup } = backgroundApi
  for (const { walletId } of wallets) await serviceDApp.removeDappConnectionAfterWalletRemove({ walletId })
  void removeTracesOfOwners({ backgroundApi, removed: wallets.map(({ walletId }) => ({ walletId })) })
  if (skipBackupWalletRemove) return
  void runAndLogFailure('A removed wallet could not be taken out of the backup', async () => {
    for (const wallet of wallets) await serviceDBBackup.removeBackupHDWallet(wallet)
  })
}
