import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { RefilledAccount } from '@shared/types/refilledRecords'
import { copyRecord } from '../storage/copyRecord'
import { createGrouping } from '../storage/createGrouping'
import type { LocalDbReader } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { getIndexedAccount, getIndexedAccountByAccount } from './getIndexedAccounts'
import { refillAccountInfo } from './refillAccountInfo'

type Db = { db: LocalDbReader }

const groupByIndexedAccount = createGrouping((account: Readonly<DBAccount>) => account.indexedAccountId)

/** Fails when there is no such account. */
export function getAccount({ db, accountId }: Db & { accountId: string }): RefilledAccount {
  const account = copyRecord(getLiveRecord({ tx: db, name: 'Account', id: accountId }))
  return refillAccountInfo({ account, indexedAccount: getIndexedAccountByAccount({ db, account }) })
}

/** Nothing also for an account that was left without its indexed account. */
export function getAccountSafe({ db, accountId }: Db & { accountId: string }): RefilledAccount | undefined {
  const account = db.get({ store: 'Account', id: accountId })
  const id = account?.indexedAccountId
  const isComplete = account && (!id || db.get({ store: 'IndexedAccount', id }))
  return isComplete ? getAccount({ db, accountId }) : undefined
}

/** Of the given ids, those that exist. */
export function getAllAccounts({ db, ids }: Db & { ids?: string[] }): { accounts: DBAccount[] } {
  const stored = ids
    ? ids.flatMap((id) => db.get({ store: 'Account', id }) ?? [])
    : db.getAll({ store: 'Account' })
  return { accounts: stored.map(copyRecord) }
}

/** Of a wallet that holds single accounts, in their order. Ids whose accounts are gone come apart. */
export function getSingletonAccountsOfWallet({ db, walletId }: Db & { walletId: string }): {
  accounts: RefilledAccount[]
  removedAccountIds?: string[]
} {
  const ids = db.get({ store: 'Wallet', id: walletId })?.accounts ?? []
  if (ids.length === 0) return { accounts: [] }
  const accounts = getAllAccounts({ db, ids: [...ids] })
    .accounts.filter(({ id: accountId }) => !accountHelpers.isUrlAccountFn({ accountId }))
    .map((account, walletAccountsIndex) => refillAccountInfo({ account, walletAccountsIndex }))
    .toSorted((a, b) => (a.accountOrder ?? 0) - (b.accountOrder ?? 0))
  return { accounts, removedAccountIds: ids.filter((id) => !db.get({ store: 'Account', id })) }
}

/** Fails when there is no such indexed account. */
export function getAccountsInSameIndexedAccountId({
  db,
  indexedAccountId,
}: Db & { indexedAccountId: string }): {
  accounts: RefilledAccount[]
  /** The database's own list, which can't be changed. */
  allDbAccounts: readonly Readonly<DBAccount>[]
} {
  const indexedAccount = getIndexedAccount({ db, id: indexedAccountId })
  const allDbAccounts = db.getAll({ store: 'Account' })
  const accounts = groupByIndexedAccount({ records: allDbAccounts, key: indexedAccountId }).map((account) =>
    refillAccountInfo({ account: copyRecord(account), indexedAccount }),
  )
  return { accounts, allDbAccounts }
}
