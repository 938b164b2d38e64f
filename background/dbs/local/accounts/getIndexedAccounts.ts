/*
 * Reads indexed accounts by id, by one of their accounts, or by wallet, and gives them the place
 * that refillIndexedAccount works out. The lookup by account goes on to the one by id, so it fails
 * in the same way when the record is missing.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import type { RefilledIndexedAccount } from '@shared/types/refilledRecords'
import { createGrouping } from '../storage/createGrouping'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { refillIndexedAccount } from './refillIndexedAccount'

type Db = { db: LocalDbReader }

const groupByWallet = createGrouping((indexedAccount: Readonly<DBIndexedAccount>) => indexedAccount.walletId)

/** Fails when there is no such indexed account. */
export const getIndexedAccount = ({ db, id }: Db & { id: string }): RefilledIndexedAccount =>
  refillIndexedAccount(getLiveRecord({ tx: db, name: 'IndexedAccount', id }))

/** Accounts of the wallets that hold single accounts have none. */
export function getIndexedAccountByAccount({
  db,
  account,
}: Db & { account?: Pick<DBAccount, 'id' | 'indexedAccountId'> }): RefilledIndexedAccount | undefined {
  const accountId = account?.id
  // No account at all also ends here, as its id is undefined.
  if (!accountHelpers.isHdAccount({ accountId }) && !accountHelpers.isHwOrQrAccount({ accountId })) {
    return undefined
  }
  // For an HD, hardware or QR account the link is required, so its absence is an error and not an
  // empty result.
  if (!account?.indexedAccountId) {
    throw new KelvraLocalError(`indexedAccountId is missing from account: ${accountId}`)
  }
  return getIndexedAccount({ db, id: account.indexedAccountId })
}

/** In their order. A missing or mocked wallet has none. */
export function getIndexedAccountsOfWallet({
  db,
  walletId,
  dbWallet = db.get({ store: 'Wallet', id: walletId }),
  allIndexedAccounts,
}: Db & {
  walletId: string
  /**
   * Callers that already hold the wallet can pass it and save the lookup.
   */
  dbWallet?: Pick<DBWallet, 'isMocked'>
  /**
   * Takes the place of the database's list, and may hold accounts of other wallets, which are
   * filtered out.
   */
  allIndexedAccounts?: DBIndexedAccount[]
}): { accounts: RefilledIndexedAccount[] } {
  if (!dbWallet || dbWallet.isMocked) return { accounts: [] }
  const members = allIndexedAccounts
    ? allIndexedAccounts.filter((indexedAccount) => indexedAccount.walletId === walletId)
    : groupByWallet({ records: db.getAll({ store: 'IndexedAccount' }), key: walletId })
  // Sorting works on the refilled places: index 0 stands at 1 and index 1 at 2, so an account
  // saved at 1.5 goes between them.
  return { accounts: members.map(refillIndexedAccount).toSorted((a, b) => a.order - b.order) }
}
