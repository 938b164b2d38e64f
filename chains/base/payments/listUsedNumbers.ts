import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'

/** So long may a machine of the network not know of a block that another one has told of. */
const lagMs = getTimeDurationMs({ minute: 5 })

/** The numbers that this device's payments of an account have taken, though a node may still call them free. */
export function listUsedNumbers({
  pendingTxs,
  confirmedTxs,
  payments,
}: {
  pendingTxs: AccountHistoryTx[]
  confirmedTxs: AccountHistoryTx[]
  payments: Record<string, KeptPayment>
}): (number | undefined)[] {
  const waitingIds = new Set(pendingTxs.map(({ id }) => id))
  // What has run out never used its number, and nothing behind it can go before somebody does.
  const unusedIds = new Set(confirmedTxs.filter(({ hasRunOut }) => hasRunOut).map(({ id }) => id))
  return Object.entries(payments).flatMap(([id, { claims, refused, settledAt = 0 }]) => {
    const isSettledLately = !refused && !unusedIds.has(id) && Math.abs(Date.now() - settledAt) < lagMs
    return waitingIds.has(id) || isSettledLately ? [claims.order] : []
  })
}
