import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { NetworkAccount } from '@shared/types/networkAccount'

/** Nothing when the account has no address on the network, or can't have one. */
export async function findNetworkAccount({
  backgroundApi: { serviceAccount },
  ...query
}: {
  backgroundApi: BackgroundApi
  networkId: string
  deriveType: string
  /** One of the two. */
  accountId?: string
  indexedAccountId?: string
}): Promise<NetworkAccount | undefined> {
  if (!query.accountId && !query.indexedAccountId) return undefined
  return serviceAccount.getNetworkAccount(query).catch(() => undefined)
}
