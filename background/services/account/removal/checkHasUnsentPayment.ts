import type { BackgroundApi } from '@background/api/BackgroundApi'
import { findLeavingIds } from './findLeavingIds'
import type { LeavingAccounts } from './findLeavingIds'

/**
 * Whether the network may lack a payment of what is about to be removed. Afterwards nobody sends it any more, also not
 * the second half of one, which its first half waits for.
 */
export async function checkHasUnsentPayment({
  backgroundApi,
  ...leaving
}: LeavingAccounts & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const leavingIds = await findLeavingIds({ backgroundApi, ...leaving })
  const rows = [...(await backgroundApi.simpleDb.localHistory.getMarkedRows()).values()]
  return rows.some(({ pendingTxs, payments }) =>
    pendingTxs.some(({ id, sending, decodedTx }) => {
      const { signedTx, takenAt } = payments[id] ?? {}
      const isUnsent = takenAt === undefined || sending !== undefined || signedTx?.commitTx !== undefined
      return Boolean(signedTx?.rawTx) && isUnsent && leavingIds.has(decodedTx.accountId)
    }),
  )
}
