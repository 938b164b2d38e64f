import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ConnectedAccountInfo } from '@background/services/dapp/connections/getConnectedAccountsInfo'
import { getNetworkImplsFromDappScope } from '@shared/networks/getNetworkImplsFromDappScope'
import { getPresetNetworks } from '@shared/networks/presetNetworks'

export type ConnectionSlot = {
  /** Where the user chooses. The site and the browser see nothing of it before it is confirmed. */
  num: number
  /** Those of the chain families that the site asks for. */
  networkIds: string[]
  /** What the site has of them already. */
  connected?: ConnectedAccountInfo
}

/** The wallet has no network of the chain families that the site asks for. */
export type MissingNetwork = { missingNetwork: string }

async function listNetworkIds(impls: string[]): Promise<string[]> {
  const { serviceCustomRpc, serviceNetwork } = backgroundApiProxy
  const { networkIds } = await serviceNetwork.getNetworkIdsByImpls({ impls })
  if (networkIds.length > 0) return networkIds
  // The server may know it by now. Without its answer, nobody can say that there is none.
  await serviceCustomRpc.fetchNetworkFromServer()
  return (await serviceNetwork.getNetworkIdsByImpls({ impls })).networkIds
}

/** A slot of its own for each request: accounts of other chain families stay as they are. */
export async function findConnectionSlot({
  origin,
  scope,
}: {
  origin: string
  scope: string
}): Promise<ConnectionSlot | MissingNetwork> {
  const { serviceDApp, simpleDb } = backgroundApiProxy
  const impls = getNetworkImplsFromDappScope(scope) ?? []
  const [networkIds, accounts, connected] = await Promise.all([
    listNetworkIds(impls),
    simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin),
    serviceDApp.getConnectedAccountsInfo({ origin, scope }),
  ])
  if (networkIds.length === 0) {
    const network = getPresetNetworks().find(({ impl }) => impls.includes(impl))
    return { missingNetwork: network?.name ?? scope }
  }
  const num = Math.max(0, ...(accounts ?? []).map((account) => account.num + 1))
  return { num, networkIds, connected: connected?.[0] }
}
