/*
 * Asks each network's settings whether the address book is disabled for it and returns the ids of
 * the rest.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** Of the networks, those whose recipients can be saved. */
export async function loadBookNetworks(): Promise<string[]> {
  const { serviceNetwork } = backgroundApiProxy
  const { networks } = await serviceNetwork.getAllNetworks({ excludeAllNetworkItem: true })
  // The lookups run side by side, and one that fails rejects the whole list.
  const offered = await Promise.all(
    networks.map(async ({ id }) => {
      const { addressBookDisabled } = await serviceNetwork.getVaultSettings({ networkId: id })
      // Empty arrays vanish in `flat()`, and the order stays: [[a], [], [c]] gives [a, c].
      return addressBookDisabled ? [] : [id]
    }),
  )
  return offered.flat()
}
