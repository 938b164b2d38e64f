import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'

/** What this device sent from the account. */
export type SentTxs = {
  pendingTxs: AccountHistoryTx[]
  confirmedTxs: AccountHistoryTx[]
  payments: Record<string, KeptPayment>
}

/**
 * The coins that payments of this device have taken, whether or not a server knows of it yet. What another one has
 * overtaken has taken nothing.
 */
export function listTakenCoins({
  sent: { pendingTxs, confirmedTxs, payments },
  exceptUuid,
}: {
  sent: SentTxs
  /** Of a step that is about to be sent: what it has taken is its own. */
  exceptUuid?: string
}): Set<string> {
  const settled = confirmedTxs.filter(({ decodedTx }) => decodedTx.status !== EDecodedTxStatus.Dropped)
  return new Set(
    [...pendingTxs, ...settled].flatMap(({ id }) => {
      const { signedTx, claims } = payments[id] ?? {}
      return !claims || (exceptUuid && signedTx?.uuid === exceptUuid) ? [] : claims.exclusive
    }),
  )
}
