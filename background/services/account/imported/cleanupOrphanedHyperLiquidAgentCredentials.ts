/*
 * Finds the agent credentials left behind by a removal and deletes them in one call. The user's
 * address is taken out of each credential's id and looked up, and shouldDeleteCredential compares
 * the owners in the found record with what was removed. An error in that part is left to
 * runAndLogFailure.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { SEPERATOR } from '@shared/constants/idSeparator'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { shouldDeleteCredential } from './shouldDeleteCredential'
import type { DeletedInfo } from './shouldDeleteCredential'

/** Removes the agents of accounts that were removed, or of all accounts of a removed wallet. Never rejects. */
export async function cleanupOrphanedHyperLiquidAgentCredentials({
  backgroundApi: { localDb },
  walletId,
  ...account
}: DeletedInfo & { backgroundApi: BackgroundApi }): Promise<void> {
  // The ids of an account win over its wallet: shouldDeleteCredential checks a walletId first, so
  // passing it too would also pick agents of the wallet's other accounts.
  const deletedInfo = account.accountId || account.indexedAccountId ? account : { walletId }
  await wait(getTimeDurationMs({ seconds: 1 }))
  await runAndLogFailure('Agents of removed accounts could not be removed', async () => {
    const agents = await localDb.getAllHyperLiquidAgentCredentials()
    const isOrphaned = await Promise.all(
      agents.map(async ({ id: credentialId }) => {
        const addressRecord = await localDb.getAddressByNetworkImpl({
          networkId: PERPS_NETWORK_ID,
          normalizedAddress: extractUserAddressFromCredentialId({ credentialId }).toLowerCase(),
        })
        return shouldDeleteCredential({ addressRecord, deletedInfo })
      }),
    )
    // Promise.all keeps the order of its input, so a position in isOrphaned belongs to the agent
    // at the same position.
    const credentials = agents.filter((_agent, position) => isOrphaned[position])
    if (credentials.length > 0) await localDb.removeCredentials({ credentials })
  })
}

export const extractUserAddressFromCredentialId = ({ credentialId }: { credentialId: string }): string =>
  credentialId.split(SEPERATOR)[1] ?? ''
