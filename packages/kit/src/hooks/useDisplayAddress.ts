import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSharedLookup } from './sharedLookup/createSharedLookup'
import { useSharedLookup } from './sharedLookup/useSharedLookup'

type Address = { networkId: string; address: string }

const displayAddresses = createSharedLookup({
  keyOf: ({ networkId, address }: Address) => `${networkId}_${address}`,
  find: async (query) =>
    (await backgroundApiProxy.serviceValidator.localValidateAddress(query)).displayAddress,
  changes: [],
})

/** An address as people know it. EVM addresses are kept in lower case. */
export function useDisplayAddress({ networkId, address }: Address): string {
  const query = useMemo(
    () => (networkId && address ? { networkId, address } : undefined),
    [networkId, address],
  )
  return useSharedLookup(displayAddresses, query) || address
}
