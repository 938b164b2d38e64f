import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { FALLBACK_NETWORK_ID, OFFERED_NETWORK_IDS } from '@shared/constants/buildSettings'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { useAccountSelectorAvailableNetworksAtom } from './atoms'

const offeredIds = new Set(OFFERED_NETWORK_IDS)

/** A slot with networks of its own keeps to them, also where the wallet has none of them. */
function listAvailableNetworkIds({
  networks,
  ownNetworkIds,
}: {
  /** All that the wallet can use. */
  networks: ServerNetwork[]
  ownNetworkIds?: string[]
}): string[] | undefined {
  if (ownNetworkIds) return ownNetworkIds.filter((id) => networks.some((network) => network.id === id))
  // In a local start, those that only a node of the user's answers for.
  const isOfUser = ({ isCustomNetwork, backendIndex }: ServerNetwork) =>
    isCustomNetwork || backendIndex === false
  const offered = networks.filter((network) => offeredIds.has(network.id) || isOfUser(network))
  // The server that knows the networks hasn't answered yet. All of none is nothing to be on.
  if (offered.every(({ isAllNetworks }) => isAllNetworks)) return undefined
  return offered.map(({ id }) => id)
}

/** The networks that a slot may be on; missing until they are loaded. */
export function useAccountSelectorAvailableNetworks({ num }: { num: number }): {
  networkIds?: string[]
  defaultNetworkId: string
} {
  const [available] = useAccountSelectorAvailableNetworksAtom()
  const { networkIds: ownNetworkIds, defaultNetworkId = FALLBACK_NETWORK_ID } = available[num] ?? {}
  const { result: networkIds, run } = usePromiseResult(
    async () => {
      const { networks } = await backgroundApiProxy.serviceNetwork.getAllNetworks()
      return listAvailableNetworkIds({ networks, ownNetworkIds })
    },
    [ownNetworkIds],
    { revalidateOnReconnect: true },
  )
  useAppEvent(EAppEventBusNames.AddedCustomNetwork, () => run({ alwaysSetState: true }))
  return useMemo(() => ({ networkIds, defaultNetworkId }), [networkIds, defaultNetworkId])
}
