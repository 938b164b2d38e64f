/*
 * Adds to a stored account what is worked out at reading: its place, the name to show and the
 * parsed connection info. The results are new objects, so the account passed in keeps its fields.
 * A saved place wins; otherwise index 2 gives place 3, and no index gives none.
 */
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import type { RefilledAccount } from '@shared/types/refilledRecords'
import { parseStoredJson } from '../storage/parseStoredJson'

type ListedAccount = {
  account: DBAccount
  /** Where the account stands in its wallet's list. */
  walletAccountsIndex?: number
}

/** Places begin at 1, so that there is always room before the first. */
export const refillAccountOrderInfo = ({ account, walletAccountsIndex }: ListedAccount): RefilledAccount => ({
  ...account,
  accountOrder:
    account.accountOrderSaved ?? (walletAccountsIndex === undefined ? undefined : walletAccountsIndex + 1),
})

/**
 * The name has to follow the spread, which carries the account's own name.
 */
export const refillAccountInfo = ({
  indexedAccount,
  ...listed
}: ListedAccount & { indexedAccount?: Pick<DBIndexedAccount, 'name'> }): RefilledAccount => ({
  ...refillAccountOrderInfo(listed),
  name: indexedAccount?.name ?? listed.account.name,
  connectionInfo: parseStoredJson<ExternalWalletConnectionInfo>(listed.account.connectionInfoRaw),
})
