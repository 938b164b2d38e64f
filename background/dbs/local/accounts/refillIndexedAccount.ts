import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { RefilledIndexedAccount } from '@shared/types/refilledRecords'

/** Places begin at 1, so that there is always room before the first. */
export const refillIndexedAccount = (indexedAccount: DBIndexedAccount): RefilledIndexedAccount => ({
  ...indexedAccount,
  order: indexedAccount.orderSaved ?? indexedAccount.index + 1,
})
