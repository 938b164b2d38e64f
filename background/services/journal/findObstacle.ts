import type { VaultBase } from '@chains/base/VaultBase'
import type { KnownPayment, TxObstacle } from '@chains/base/types'

/**
 * As the vault tells it. A node that lies about the time could have a payment look over right away, and let it in beside
 * the one that the user makes in its place.
 */
export async function findObstacle({
  vault,
  tx,
}: {
  vault: VaultBase
  tx: KnownPayment
}): Promise<TxObstacle | undefined> {
  const [obstacle, { shortestPaymentLifeMs = 0 }] = await Promise.all([
    vault.findObstacle(tx),
    vault.getVaultSettings(),
  ])
  // By the phone's clock, which may have been set back since.
  const ageMs = Date.now() - (tx.decodedTx.createdAt ?? 0)
  const isTooYoung = ageMs >= 0 && ageMs < shortestPaymentLifeMs
  return obstacle?.hasRunOut && isTooYoung ? undefined : obstacle
}
