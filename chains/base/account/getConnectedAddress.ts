import type { DBAccount } from '@shared/types/dbAccount'

/** The address that an account of an outside wallet has on a network, or empty. */
export function getConnectedAddress({
  account: { connectedAddresses, selectedAddress },
  networkId,
  impl,
}: {
  account: Pick<DBAccount, 'connectedAddresses' | 'selectedAddress'>
  networkId: string
  impl: string
}): string {
  const pick = (key: string, fallbackIndex = -1): string => {
    const addresses = connectedAddresses?.[key]?.split(',').filter(Boolean) ?? []
    return addresses[selectedAddress?.[key] ?? fallbackIndex] ?? addresses[fallbackIndex] ?? ''
  }
  // What was chosen for the network itself comes first, then what its chain has.
  return pick(networkId) || pick(impl, 0) || pick(networkId, 0)
}
