/*
 * Gathers what the editable selector shows. Four requests run side by side, then the groups are
 * cut down to the offered networks, sorted by worth and joined with the user's saved order. If one
 * of the requests fails, the whole load does.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { orderFrequentlyUsed } from './orderFrequentlyUsed'

/** The networks of an account, and what it was worth on each when it was last seen. */
export async function loadAccountNetworks({
  walletId = '',
  accountId,
  indexedAccountId = accountId ?? '',
  networkIds,
}: {
  walletId?: string
  accountId?: string
  /**
   * Falls back to `accountId`, as the worth is asked for under this id.
   */
  indexedAccountId?: string
  /** All, when missing. */
  networkIds?: string[]
}) {
  const { serviceNetwork, serviceAccountProfile, simpleDb } = backgroundApiProxy
  const [groups, { networks }, [worth], chosenOrder] = await Promise.all([
    serviceNetwork.getChainSelectorNetworksCompatibleWithAccountId({ accountId, walletId }),
    serviceNetwork.getAllNetworks(),
    serviceAccountProfile.getAllNetworkAccountsValue({ accounts: [{ accountId: indexedAccountId }] }),
    simpleDb.networkSelector.getPinnedNetworkIds(),
  ])
  // Undefined without `networkIds`, and then each network passes. An empty array becomes an empty
  // set and lets none through.
  const offeredIds = networkIds && new Set(networkIds)
  const isOffered = ({ id }: ServerNetwork) => !offeredIds || offeredIds.has(id)
  // Needs both the groups and the worth, so it can't join the requests above.
  const sorted = await serviceNetwork.sortChainSelectorNetworksByValue({
    walletId,
    accountNetworkValues: worth?.value ?? {},
    partKeys: worth?.partKeys,
    chainSelectorNetworks: {
      mainnetItems: groups.mainnetItems.filter(isOffered),
      testnetItems: groups.testnetItems.filter(isOffered),
      unavailableItems: groups.unavailableItems.filter(isOffered),
      frequentlyUsedItems: groups.frequentlyUsedItems.filter(isOffered),
    },
  })
  const { mainnetItems, testnetItems, unavailableItems, frequentlyUsedItems } = sorted.chainSelectorNetworks
  // Unavailable networks are missing here on purpose of the order: a saved id that isn't found in
  // this list is skipped by `orderFrequentlyUsed`.
  const available = [...mainnetItems, ...testnetItems]
  return {
    allNetworkItem: networks.find((network) => network.isAllNetworks && isOffered(network)),
    networks: available,
    unavailableItems,
    frequentlyUsedItems: orderFrequentlyUsed({ frequentlyUsedItems, available, chosenOrder }),
    networkValues: sorted.formattedAccountNetworkValues,
    partNetworkIds: sorted.partNetworkIds,
    currency: worth?.currency,
  }
}

export type AccountNetworks = Awaited<ReturnType<typeof loadAccountNetworks>>
