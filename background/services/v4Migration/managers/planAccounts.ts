/*
 * Sorts a wallet's accounts into those with a known derivation and the others, keeping their order
 * within each list. Accounts moved by an earlier run are in neither list.
 */
import type { V4DBAccount } from '@shared/types/v4Records'
import type { V4MigrationRun } from '../V4MigrationRun'
import { findDerivation } from './findDerivation'
import type { Derivation } from './findDerivation'
import type { V4MigrationForAccount } from './V4MigrationForAccount'

export type DerivedAccount = Derivation & { v4account: V4DBAccount }

/** What is left to do of a wallet, apart from what wallets don't derive any more. */
export async function planAccounts({
  manager,
  run: { isResumeMode, onAccountDone },
  v4accounts,
}: {
  manager: V4MigrationForAccount
  run: V4MigrationRun
  v4accounts: V4DBAccount[]
}): Promise<{ derived: DerivedAccount[]; others: V4DBAccount[] }> {
  const { backgroundApi } = manager
  const derived: DerivedAccount[] = []
  const others: V4DBAccount[] = []
  for (const v4account of v4accounts) {
    if (await manager.getV5AccountInResumeMode({ isResumeMode, v4accountId: v4account.id })) {
      // Counted here because the callers count only what the two lists hold.
      onAccountDone()
      continue
    }
    // Only looks up where the account belongs; nothing is created yet.
    const derivation = await findDerivation({ backgroundApi, v4account })
    if (derivation) derived.push({ ...derivation, v4account })
    else others.push(v4account)
  }
  return { derived, others }
}
