import type { SwapNetwork } from '@shared/types/swapNetwork'

/** Networks in the user's order, then those that are new; none that the server has given up. */
export function mergeNetworks(saved: SwapNetwork[], listed: SwapNetwork[]): SwapNetwork[] {
  if (saved.length === 0 || listed.length === 0) return listed
  const find = (networks: SwapNetwork[], id: string) => networks.find(({ networkId }) => networkId === id)
  const kept = saved.flatMap((network) => {
    const known = find(listed, network.networkId)
    return known ? [{ ...network, ...known }] : []
  })
  return [...kept, ...listed.filter(({ networkId }) => !find(saved, networkId))]
}
