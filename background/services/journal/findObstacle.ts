import type { VaultBase } from '@chains/base/VaultBase'
import type { KnownPayment, TxObstacle } from '@chains/base/types'

/**
 * Why a payment can't get into a block any more, as the vault tells it. A node that lies about the time could have a
 * payment look over right away, and let it in beside the one that the user makes in its place. It could also have given
 * the payment a far end. So the phone's clock has to agree: a slow one only has the user wait longer.
 */
export async function findObstacle({
  vault,
  tx,
}: {
  vault: Pick<VaultBase, 'findObstacle' | 'getVaultSettings'>
  tx: KnownPayment
}): Promise<TxObstacle | undefined> {
  const [obstacle, { shortestPaymentLifeMs = 0 }] = await Promise.all([
    vault.findObstacle(tx),
    vault.getVaultSettings(),
  ])
  if (!obstacle?.hasRunOut) return obstacle
  const now = Date.now()
  // The phone's clock may have been set back since.
  const ageMs = now - (tx.decodedTx.createdAt ?? 0)
  const isTooYoung = ageMs >= 0 && ageMs < shortestPaymentLifeMs
  return isTooYoung || now < (obstacle.endedAt ?? 0) ? undefined : obstacle
}
