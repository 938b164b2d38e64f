/*
 * Throws when another account of the wallet already has the name. The comparison is exact, so
 * 'Savings' and 'savings' can stand side by side.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { RenameDuplicateNameError } from '@shared/errors'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getSingletonAccountsOfWallet } from './getAccounts'
import { getIndexedAccountsOfWallet } from './getIndexedAccounts'

/** Names are unique within a wallet. */
export function ensureAccountNameNotDuplicate({
  db,
  walletId,
  name,
  selfAccountOrIndexedAccountId,
}: {
  db: LocalDbReader
  walletId: string
  name: string
  selfAccountOrIndexedAccountId?: string
}): void {
  const { accounts } = accountHelpers.isOthersWallet({ walletId })
    ? getSingletonAccountsOfWallet({ db, walletId })
    : getIndexedAccountsOfWallet({ db, walletId })
  // The account being renamed is passed over, so giving it its present name succeeds. Without a
  // self id, any match counts.
  const isTaken = accounts.some(
    (account) => account.name === name && account.id !== selfAccountOrIndexedAccountId,
  )
  if (isTaken) throw new RenameDuplicateNameError()
}
