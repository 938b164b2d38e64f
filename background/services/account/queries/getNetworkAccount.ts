/*
 * Gives callers one way to get a network account, whichever id they hold. An account id goes
 * straight to serviceAccount.getAccount, and an indexed account id goes through the lookup by
 * derive type with a list of one.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraInternalError, KelvraLocalError } from '@shared/errors'
import type { DBAccount } from '@shared/types/dbAccount'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** Of an account, or of an indexed account in one of its ways of deriving. */
export async function getNetworkAccount({
  backgroundApi: { serviceAccount },
  accountId,
  indexedAccountId,
  deriveType,
  networkId,
  dbAccount,
}: {
  backgroundApi: BackgroundApi
  accountId?: string
  indexedAccountId?: string
  deriveType?: string
  networkId: string
  /** What the caller has read already. */
  dbAccount?: DBAccount
}): Promise<NetworkAccount> {
  // The account id wins if both are given, and deriveType is then ignored.
  if (accountId) return serviceAccount.getAccount({ accountId, networkId, dbAccount })
  if (!indexedAccountId) throw new KelvraInternalError('accountId or indexedAccountId missing')
  if (!deriveType) throw new KelvraLocalError('deriveType is required')
  // The skip flag isn't set, so a dbAccount that turns out to be another account does no harm: the
  // right one is looked up, and its absence is an error.
  const { accounts } = await serviceAccount.getAccountsByIndexedAccounts({
    indexedAccountIds: [indexedAccountId],
    networkId,
    deriveType,
    allDbAccounts: dbAccount ? [dbAccount] : [],
  })
  const [account] = accounts
  if (!account) throw new KelvraLocalError(`indexedAccounts not found: ${indexedAccountId}`)
  return account
}
