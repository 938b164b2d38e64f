/*
 * Needs a risk level strictly above the spam mark; no level counts as 0.
 */
import { TX_RISKY_LEVEL_SPAM } from '@shared/constants/history'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

export function checkIsScamTx({ tx }: { tx: AccountHistoryTx }): boolean {
  return (tx.decodedTx.riskyLevel ?? 0) > TX_RISKY_LEVEL_SPAM
}
