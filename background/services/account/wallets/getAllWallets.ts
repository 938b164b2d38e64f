/*
 * Joins the stored wallets with their devices. The devices are read once and given to the refill
 * of each wallet, and the same list is returned for callers that need it too.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'

/** In the order in which they were added, temporary ones included. */
export async function getAllWallets({
  backgroundApi: { localDb },
}: {
  backgroundApi: BackgroundApi
}): Promise<{ wallets: RefilledWallet[]; allDevices: RefilledDevice[] }> {
  const { wallets } = await localDb.getAllWallets()
  const { devices: allDevices } = await localDb.getAllDevices()
  return { wallets: wallets.map((wallet) => localDb.refillWalletInfo({ wallet, allDevices })), allDevices }
}
