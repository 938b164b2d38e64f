/*
 * Turns a site's question into a storage type and chain families, then gathers the stored slots
 * family by family. For a site that follows the home screen, each connected family gives one
 * account, aligned first; otherwise all slots found are returned as stored.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type {
  ConnectionAccountInfo,
  DappConnectionStorageType,
} from '@background/dbs/simple/dappConnectionSlots'
import { KelvraLocalError } from '@shared/errors'
import { getNetworkImplsFromDappScope } from '@shared/networks/getNetworkImplsFromDappScope'

/** Which of a site's accounts are meant. */
export type SiteAccountsQuery = {
  origin: string
  /** The injected provider that the site uses. */
  scope?: string
  isWalletConnectRequest?: boolean
  /** In place of all chain families of the provider. */
  options?: { networkImpl?: string }
}

/** With its slot in the site's account selector. */
export type ConnectedAccountInfo = ConnectionAccountInfo & { num: number }

export function readSiteAccountsQuery({ scope, isWalletConnectRequest, options }: SiteAccountsQuery): {
  storageType: DappConnectionStorageType
  networkImpls: string[]
} {
  const storageType = isWalletConnectRequest ? 'walletConnect' : 'injectedProvider'
  // Wins over the scope: a query with both asks about this one family.
  if (options?.networkImpl) return { storageType, networkImpls: [options.networkImpl] }
  // No scope means no families, and in the end null. A scope for which no families are found
  // throws instead.
  const networkImpls = scope ? getNetworkImplsFromDappScope(scope) : []
  if (!networkImpls) throw new KelvraLocalError('networkImpl not found')
  return { storageType, networkImpls }
}

/** Null for a site that isn't connected. */
export async function getConnectedAccountsInfo({
  backgroundApi: { serviceDApp, simpleDb },
  ...query
}: SiteAccountsQuery & { backgroundApi: BackgroundApi }): Promise<ConnectedAccountInfo[] | null> {
  const { origin } = query
  const { storageType, networkImpls } = readSiteAccountsQuery(query)
  const isAligned = await serviceDApp.shouldAlignPrimaryAccount({ origin, storageType })
  const accounts: ConnectedAccountInfo[] = []
  for (const networkImpl of networkImpls) {
    const { dappConnection } = simpleDb
    const found = await dappConnection.findAccountsInfoByOriginAndScope(origin, storageType, networkImpl)
    const [connectedAccountInfo] = found ?? []
    // A family without a slot is skipped before any alignment, so a question never connects a site
    // to it.
    if (!connectedAccountInfo) continue
    if (isAligned) {
      // Awaited inside the loop, so one alignment ends before the next begins and the accounts
      // keep the order of the families.
      accounts.push(
        await serviceDApp.alignPrimaryAccountToHomeAccount({ origin, connectedAccountInfo, storageType }),
      )
    } else accounts.push(...(found ?? []))
  }
  return accounts.length > 0 ? accounts : null
}
