import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** The networks that can be shown as all of them, and which of those are. */
export async function loadManagedNetworks(owner: { accountId?: string; walletId: string }) {
  const { serviceNetwork, serviceAllNetwork } = backgroundApiProxy
  const [groups, state] = await Promise.all([
    serviceNetwork.getChainSelectorNetworksCompatibleWithAccountId(owner),
    serviceAllNetwork.getAllNetworksState(),
  ])
  return { ...groups, networks: [...groups.mainnetItems, ...groups.testnetItems], state }
}
