/*
 * Gets the wallets from the background and keeps those that accountHelpers takes for HD wallets,
 * judging by the wallet's id alone.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'

/** The wallets whose phrase the app has. */
export async function listHdWallets(): Promise<RefilledWallet[]> {
  const { wallets } = await backgroundApiProxy.serviceAccount.getWallets()
  return wallets.filter(({ id: walletId }) => accountHelpers.isHdWallet({ walletId }))
}
