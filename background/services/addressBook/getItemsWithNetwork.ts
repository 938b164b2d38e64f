import type { BackgroundApi } from '@background/api/BackgroundApi'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AddressBookItem } from '@shared/types/addressBookItem'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type AddressBookItemWithNetwork = AddressBookItem & { network: ServerNetwork }

/**
 * Of one network, or unless `exact` of all of its kind. Where the network is gone, an EVM address is shown as one of
 * Ethereum, on which it is as good; others are left out.
 */
export async function getItemsWithNetwork({
  backgroundApi: { serviceNetwork },
  items,
  networkId,
  exact,
}: {
  backgroundApi: BackgroundApi
  items: AddressBookItem[]
  networkId?: string
  exact?: boolean
}): Promise<AddressBookItemWithNetwork[]> {
  const isWanted = (item: AddressBookItem) =>
    !networkId ||
    (exact
      ? item.networkId === networkId
      : item.networkId.startsWith(`${networkHelpers.getNetworkImpl({ networkId })}--`))
  const wanted = items.filter(isWanted)
  const ids = [...new Set(wanted.map((item) => item.networkId))]
  const networks = new Map(
    await Promise.all(
      ids.map(async (id) => [id, await serviceNetwork.getNetworkSafe({ networkId: id })] as const),
    ),
  )
  return wanted.flatMap((item) => {
    const isEvm = networkHelpers.isEvmNetwork(item)
    const network = networks.get(item.networkId) ?? (isEvm ? presetNetworksMap.eth : undefined)
    return network ? [{ ...item, networkId: network.id, network }] : []
  })
}
