import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ConnectedAccountInfo, SiteAccountsQuery } from './getConnectedAccountsInfo'

export type ConnectedAccount = { account: NetworkAccount; accountInfo: ConnectedAccountInfo }

/** All accounts of a site or none: where one no longer loads, the site has to be connected anew. */
export async function getConnectedAccounts({
  backgroundApi,
  ...query
}: SiteAccountsQuery & { backgroundApi: BackgroundApi }): Promise<ConnectedAccount[] | null> {
  const { serviceAccount, serviceDApp } = backgroundApi
  const infos = await serviceDApp.getConnectedAccountsInfo(query)
  if (!infos) return null
  try {
    return await Promise.all(
      infos.map(async (accountInfo) => {
        const { accountId, networkId = '' } = accountInfo
        return { account: await serviceAccount.getAccount({ accountId, networkId }), accountInfo }
      }),
    )
  } catch {
    return null
  }
}
