/*
 * Reads the stored indexed accounts and, on request, splits them by whether their wallet still
 * exists. The two lists together hold everything that was read, each in the order of the database.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'

type AllIndexedAccounts = {
  indexedAccounts: DBIndexedAccount[]
  /** Those whose wallet is gone. */
  indexedAccountsRemoved: DBIndexedAccount[]
}

export async function getAllIndexedAccounts({
  backgroundApi: { localDb },
  allWallets,
  filterRemoved,
}: {
  backgroundApi: BackgroundApi
  /** What the caller has read already. */
  allWallets?: DBWallet[]
  filterRemoved?: boolean
}): Promise<AllIndexedAccounts> {
  const { indexedAccounts } = await localDb.getAllIndexedAccounts()
  if (!filterRemoved) return { indexedAccounts, indexedAccountsRemoved: [] }
  // Wallets are read only if the caller gave no list. An empty list counts as given and isn't read
  // again, so with allWallets: [] nothing is reported as removed.
  const wallets = allWallets ?? (await localDb.getAllWallets()).wallets
  const walletIds = new Set(wallets.map(({ id }) => id))
  // A list without a single wallet wasn't loaded.
  const isRemoved = ({ walletId }: DBIndexedAccount) => walletIds.size > 0 && !walletIds.has(walletId)
  return {
    indexedAccounts: indexedAccounts.filter((indexedAccount) => !isRemoved(indexedAccount)),
    indexedAccountsRemoved: indexedAccounts.filter(isRemoved),
  }
}
