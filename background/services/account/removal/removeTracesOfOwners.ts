import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { DeletedInfo } from '../imported/shouldDeleteCredential'

/** The index of addresses tells which agents belonged to what was removed, so it goes after them. Never rejects. */
export async function removeTracesOfOwners({
  backgroundApi: { localDb, serviceAccount },
  ...removed
}: DeletedInfo & { backgroundApi: BackgroundApi }): Promise<void> {
  await serviceAccount.cleanupOrphanedHyperLiquidAgentCredentials(removed)
  await runAndLogFailure('The addresses of removed accounts could not be erased', () =>
    localDb.removeAddressesWithoutOwner(),
  )
}
