import type { BackgroundApi } from '@background/api/BackgroundApi'

export type LeavingAccounts = {
  walletId?: string
  accountId?: string
  indexedAccountId?: string
  /** The whole app is reset. */
  isAll?: boolean
}

/**
 * Whether the network may lack a payment of what is about to be removed. Afterwards nobody sends it any more, also not
 * the second half of one, which its first half waits for.
 */
export async function checkHasUnsentPayment({
  backgroundApi: { localDb, simpleDb },
  walletId,
  accountId,
  indexedAccountId,
  isAll = false,
}: LeavingAccounts & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const { accounts } = await localDb.getAllAccounts()
  const isLeaving = (account: (typeof accounts)[number]) =>
    isAll ||
    account.id === accountId ||
    (indexedAccountId !== undefined && account.indexedAccountId === indexedAccountId) ||
    (walletId !== undefined && account.id.startsWith(`${walletId}-`))
  const leavingIds = new Set(accounts.filter(isLeaving).map(({ id }) => id))
  const rows = [...(await simpleDb.localHistory.getMarkedRows()).values()]
  return rows.some(({ pendingTxs, payments }) =>
    pendingTxs.some(({ id, sending, decodedTx }) => {
      const { signedTx, takenAt } = payments[id] ?? {}
      const isUnsent = takenAt === undefined || sending !== undefined || signedTx?.commitTx !== undefined
      return Boolean(signedTx?.rawTx) && isUnsent && leavingIds.has(decodedTx.accountId)
    }),
  )
}
