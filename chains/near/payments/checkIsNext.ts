import { KelvraLocalError } from '@shared/errors'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'

/**
 * The network takes any higher number, and then none below it: a payment that overtakes an earlier one of this device,
 * whose sending failed, would end it. Throws while one is still on its way.
 */
export async function checkIsNext({
  txid,
  pendingTxs,
  payments,
  isKnown,
}: {
  txid: string
  pendingTxs: AccountHistoryTx[]
  payments: Record<string, KeptPayment>
  isKnown: (txid: string) => Promise<boolean>
}): Promise<void> {
  const own = Object.values(payments).find(({ signedTx }) => signedTx.txid === txid)
  const ownNumber = own?.claims.order ?? 0
  for (const { id } of pendingTxs) {
    const { claims, signedTx, takenAt } = payments[id] ?? {}
    const isEarlier = claims?.order !== undefined && claims.order < ownNumber
    if (!isEarlier || !signedTx || takenAt !== undefined || (await isKnown(signedTx.txid))) continue
    throw new KelvraLocalError('An earlier payment of the account is still on its way')
  }
}
