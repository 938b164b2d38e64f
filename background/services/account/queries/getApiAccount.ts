/*
 * Gathers what identifies an account in server requests: its network, its address and its extended
 * public key.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ApiAccount } from './ApiAccount'

export async function getApiAccount({
  backgroundApi: { serviceAccount },
  ...account
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  /** Saves reading it. */
  dbAccount?: DBAccount
}): Promise<ApiAccount> {
  // The two lookups don't depend on each other and run together. If either fails, the whole call
  // fails.
  const [accountAddress, xpub] = await Promise.all([
    serviceAccount.getAccountAddressForApi(account),
    serviceAccount.getAccountXpub(account),
  ])
  return { networkId: account.networkId, accountAddress, xpub }
}
