/*
 * Turns a choice of wallet, account, indexed account or whole app into the ids of the stored
 * accounts it covers.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'

export type LeavingAccounts = {
  walletId?: string
  accountId?: string
  indexedAccountId?: string
  /** The whole app is reset. */
  isAll?: boolean
}

/** Of the accounts on each network. */
export async function findLeavingIds({
  backgroundApi: { localDb },
  walletId,
  accountId,
  indexedAccountId,
  isAll = false,
}: LeavingAccounts & { backgroundApi: BackgroundApi }): Promise<Set<string>> {
  const { accounts } = await localDb.getAllAccounts()
  // One match is enough. The dash after the wallet's id keeps `hd-10--0` out when `hd-1` is
  // leaving.
  const isLeaving = (account: (typeof accounts)[number]) =>
    isAll ||
    account.id === accountId ||
    (indexedAccountId !== undefined && account.indexedAccountId === indexedAccountId) ||
    (walletId !== undefined && account.id.startsWith(`${walletId}-`))
  return new Set(accounts.filter(isLeaving).map(({ id }) => id))
}
