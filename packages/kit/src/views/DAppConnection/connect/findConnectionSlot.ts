import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ConnectedAccountInfo } from '@background/services/dapp/connections/getConnectedAccountsInfo'
import { getNetworkImplsFromDappScope } from '@shared/networks/getNetworkImplsFromDappScope'

export type ConnectionSlot = {
  /** Where the user chooses. The site and the browser see nothing of it before it is confirmed. */
  num: number
  /** Those of the chain families that the site asks for. */
  networkIds: string[]
  /** What the site has of them already. */
  connected?: ConnectedAccountInfo
}

/** A slot of its own for each request: accounts of other chain families stay as they are. */
export async function findConnectionSlot({
  origin,
  scope,
}: {
  origin: string
  scope: string
}): Promise<ConnectionSlot> {
  const { serviceDApp, serviceNetwork, simpleDb } = backgroundApiProxy
  const impls = getNetworkImplsFromDappScope(scope) ?? []
  const [{ networkIds }, accounts, connected] = await Promise.all([
    serviceNetwork.getNetworkIdsByImpls({ impls }),
    simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin),
    serviceDApp.getConnectedAccountsInfo({ origin, scope }),
  ])
  const num = Math.max(0, ...(accounts ?? []).map((account) => account.num + 1))
  return { num, networkIds, connected: connected?.[0] }
}
