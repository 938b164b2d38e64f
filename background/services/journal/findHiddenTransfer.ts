import type { VaultBase } from '@chains/base/VaultBase'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import { compareTransfers } from './compareTransfers'

const checkOverlaps = (claims: string[], others: string[]) => claims.some((claim) => others.includes(claim))

/**
 * The same payment, refused, whose place no other payment of this device has taken, and neither will the new one: whoever
 * refused it may have let it in, or may still do so beside the new one.
 */
export async function findHiddenTransfer({
  vault,
  payments,
  decodedTxs,
}: {
  vault: VaultBase
  payments: Record<string, KeptPayment>
  decodedTxs: DecodedTx[]
}): Promise<AccountHistoryTx | undefined> {
  const kept = Object.values(payments)
  for (const { refused: tx, claims } of kept) {
    if (!tx || tx.replacedId !== undefined || claims.exclusive.length === 0) continue
    const isTakenByOwn = kept.some(
      (other) => !other.refused && checkOverlaps(other.claims.exclusive, claims.exclusive),
    )
    if (isTakenByOwn) continue
    for (const decodedTx of decodedTxs.filter((candidate) =>
      compareTransfers({ decodedTx: candidate }, tx),
    )) {
      const { exclusive = [] } = (await vault.describeClaims({ decodedTx }).catch(() => undefined)) ?? {}
      // Some chains choose their coins only at the signature.
      if (exclusive.length > 0 && !checkOverlaps(exclusive, claims.exclusive)) return tx
    }
  }
  return undefined
}
