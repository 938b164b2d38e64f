import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { DeletedInfo } from '../imported/shouldDeleteCredential'

/** The index of addresses tells which agents belonged to what was removed, so it goes after them. Never rejects. */
export async function removeTracesOfOwners({
  backgroundApi: { localDb, serviceAccount, simpleDb },
  removed,
}: {
  backgroundApi: BackgroundApi
  removed: DeletedInfo[]
}): Promise<void> {
  await Promise.all(removed.map((owner) => serviceAccount.cleanupOrphanedHyperLiquidAgentCredentials(owner)))
  await runAndLogFailure('The addresses of removed accounts could not be erased', async () => {
    await localDb.removeAddressesWithoutOwner()
    await simpleDb.appCleanup.dropForgottenRemovals()
  })
}
