import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { IMPL_TON } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { createSharedLookup } from './sharedLookup/createSharedLookup'
import { useSharedLookup } from './sharedLookup/useSharedLookup'

type Address = { networkId: string; address: string }

/** On TON a contract has other letters than a wallet, and people compare what they were given. */
const isAsGiven = ({ networkId, address }: Address): boolean =>
  networkHelpers.getNetworkImpl({ networkId }) === IMPL_TON && !address.includes(':')

const displayAddresses = createSharedLookup({
  keyOf: ({ networkId, address }: Address) => `${networkId}_${address}`,
  find: async (query) =>
    isAsGiven(query)
      ? query.address
      : (await backgroundApiProxy.serviceValidator.localValidateAddress(query)).displayAddress,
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
