import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { createSharedLookup } from './sharedLookup/createSharedLookup'
import { useSharedLookup } from './sharedLookup/useSharedLookup'

const settings = createSharedLookup({
  keyOf: ({ networkId }: { networkId: string }) => networkId,
  find: (query) => backgroundApiProxy.serviceNetwork.getVaultSettings(query),
  changes: [],
})

/** What the wallet offers on the network's chain. Missing until it is loaded. */
export function useVaultSettings({ networkId }: { networkId?: string }): VaultSettings | undefined {
  const query = useMemo(() => (networkId ? { networkId } : undefined), [networkId])
  return useSharedLookup(settings, query)
}
