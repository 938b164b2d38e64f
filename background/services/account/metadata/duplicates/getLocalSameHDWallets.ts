/*
 * Completes the missing hashes first, then groups the stored wallets by hash and returns the
 * groups of two or more.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { RefilledWallet } from '@shared/types/refilledRecords'

type SamePhraseWallets = { walletHash: string; wallets: RefilledWallet[] }

/** The wallets that share their phrase with another. */
export async function getLocalSameHDWallets({
  backgroundApi: { localDb, serviceAccount },
  password,
  skipAppStatusCheck,
}: {
  backgroundApi: BackgroundApi
  /** Encoded. */
  password: string
  skipAppStatusCheck?: boolean
}): Promise<SamePhraseWallets[]> {
  await serviceAccount.generateAllHdAndQrWalletsHashAndXfp({ password, skipAppStatusCheck })
  const groups = new Map<string, RefilledWallet[]>()
  for (const wallet of (await localDb.getWallets()).wallets) {
    // A wallet without a hash is left out: grouped under an empty one, unrelated wallets would
    // look like duplicates. Within a group the order of getWallets is kept.
    if (wallet.hash) groups.set(wallet.hash, [...(groups.get(wallet.hash) ?? []), wallet])
  }
  return [...groups]
    .filter(([, wallets]) => wallets.length > 1)
    .map(([walletHash, wallets]) => ({ walletHash, wallets }))
}
