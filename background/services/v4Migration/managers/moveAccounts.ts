/*
 * Walks through the accounts of one wallet and hands each to the given move function. A wallet
 * whose accounts can't be read yields an empty list, so nothing is moved or counted.
 */
import type { V4DBAccount, V4DBWallet } from '@shared/types/v4Records'
import type { V4MigrationRun } from '../V4MigrationRun'
import { attempt } from './attempt'
import type { V4MigrationForAccount } from './V4MigrationForAccount'

export type MoveAccount = (args: { manager: V4MigrationForAccount; v4account: V4DBAccount }) => Promise<void>

/** One after another, in their order. What an earlier run has moved is left as it is. */
export async function moveAccounts({
  manager,
  v4wallet,
  run,
  move,
}: {
  manager: V4MigrationForAccount
  v4wallet: V4DBWallet
  run: V4MigrationRun
  move: MoveAccount
}): Promise<void> {
  const step = { manager, run }
  const accounts = await attempt({ ...step, kind: 'wallet', name: v4wallet.name }, () =>
    manager.getV4AccountsOfWallet({ v4wallet }),
  )
  const places = new Map(v4wallet.accounts.map((id, place) => [id, place]))
  // An id that the wallet doesn't list gets place 0 and sorts next to the first account.
  const placeOf = ({ id }: V4DBAccount) => places.get(id) ?? 0
  for (const v4account of (accounts ?? []).toSorted((a, b) => placeOf(a) - placeOf(b))) {
    const { isResumeMode } = run
    const { id: v4accountId, name } = v4account
    await attempt({ ...step, kind: 'account', name }, async () => {
      if (!(await manager.getV5AccountInResumeMode({ isResumeMode, v4accountId }))) {
        await move({ manager, v4account })
      }
    })
    // Counts skipped and failed accounts, too, or the progress would never reach its end.
    run.onAccountDone()
  }
}
