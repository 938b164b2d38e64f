/*
 * Reads account and network side by side; if either read fails, the call rejects, so there is
 * never half a claimant.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** The account that somebody else has chosen. */
export async function loadClaimant(place: { accountId: string; networkId: string }) {
  const { serviceAccount, serviceNetwork } = backgroundApiProxy
  const [account, network] = await Promise.all([
    serviceAccount.getAccount(place),
    serviceNetwork.getNetwork(place),
  ])
  return { account, network }
}
