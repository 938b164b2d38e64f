import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { createSharedLookup } from './sharedLookup/createSharedLookup'
import { useSharedLookup } from './sharedLookup/useSharedLookup'

const networks = createSharedLookup({
  keyOf: ({ networkId }: { networkId: string }) => networkId,
  find: (query) => backgroundApiProxy.serviceNetwork.getNetworkSafe(query),
  changes: [EAppEventBusNames.AddedCustomNetwork],
})

/** The record of a network. The app's own are there at once, the user's a moment later. */
export function useNetwork({ networkId }: { networkId?: string }): ServerNetwork | undefined {
  const query = useMemo(() => (networkId ? { networkId } : undefined), [networkId])
  const known = useSharedLookup(networks, query)
  return known ?? networkHelpers.getLocalNetworkInfo(networkId)
}
