import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSharedLookup } from '@kit/hooks/sharedLookup/createSharedLookup'
import { useSharedLookup } from '@kit/hooks/sharedLookup/useSharedLookup'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

const tellers = createSharedLookup({
  keyOf: ({ networkId }: { networkId: string }) => networkId,
  find: (query) => backgroundApiProxy.serviceHistory.findHistoryTeller(query),
  changes: [EAppEventBusNames.AddedCustomNetwork],
})

/** Whether payments may be missing, since no server lists those of the network. */
export function useIsHistoryUntold({ networkId }: { networkId?: string }): boolean {
  const query = useMemo(() => (networkId ? { networkId } : undefined), [networkId])
  const teller = useSharedLookup(tellers, query)
  return teller !== undefined && teller !== 'server'
}
