/*
 * Starts adding a fixed list of addresses as watched accounts, one on each of five networks, to
 * try out many additions running side by side.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'

const watched = [
  ['0x519643f1732ac6444ab271e459b777f65a39c711', 'eth'],
  ['0x830e7d1a54acf4cde587884bb8169ad12dad63a5', 'polygon'],
  ['0xe74e378a4243064b2c5118c1a0ae4e834dad757b', 'bsc'],
  ['0xe3be49e36b5dda6f603fa2d69ab3d10bdaf52cd2', 'arbitrum'],
  ['0x96cfe53279c127044584e49bd63da73c513bf656', 'avalanche'],
] as const

/** Begins to add them all at once, and gives the milliseconds that this took. */
export async function addMultipleWatchingAccounts({
  backgroundApi: { serviceAccount },
}: {
  backgroundApi: BackgroundApi
}): Promise<number> {
  const startedAt = Date.now()
  const networkIds = getNetworkIdsMap()
  for (const [input, network] of watched) {
    // Not awaited, so the loop goes on at once and one failure doesn't keep the other accounts
    // from being added.
    void runAndLogFailure('A demo account could not be added', () =>
      serviceAccount.addWatchingAccount({ input, networkId: networkIds[network], deriveType: 'default' }),
    )
  }
  // Covers the starting of the calls alone; the accounts may still be on their way when the caller
  // gets this number.
  return Date.now() - startedAt
}
