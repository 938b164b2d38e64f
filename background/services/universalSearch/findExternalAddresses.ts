/*
 * Turns the networks on which an address is valid into search results, one for each that allows
 * watching and confirms the address on the device. findExternalAddresses reads the networks side
 * by side, then sortAddressResults moves the EVM result to the front if the user is on an EVM
 * network.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { UniversalSearchItem } from '@shared/types/universalSearch'

type AddressItem = UniversalSearchItem<EUniversalSearchType.Address>

const isEvm = (network: ServerNetwork | undefined) => networkHelpers.isEvmNetwork({ networkId: network?.id })

/** An EVM address is the same everywhere: it comes first, on the EVM network that the user is on. */
export function sortAddressResults(items: AddressItem[], network: ServerNetwork | undefined): AddressItem[] {
  if (!isEvm(network)) return items
  const isThere = ({ payload }: AddressItem) => isEvm(payload.network)
  // On polygon, results for sol and eth become polygon and sol: the eth item is copied with its
  // network replaced, and the items passed in stay as they were.
  return [
    ...items.filter(isThere).map((item) => ({ ...item, payload: { ...item.payload, network } })),
    ...items.filter((item) => !isThere(item)),
  ]
}

/** On each network where an address can be watched. */
export async function findExternalAddresses({
  backgroundApi: { serviceNetwork, serviceValidator },
  input,
  networkId,
  batchValidateResult,
}: {
  backgroundApi: BackgroundApi
  input: string
  /** The one that the user is on. */
  networkId?: string
  batchValidateResult: ServerReply<'batchValidateAddress'>
}): Promise<{ items: AddressItem[] }> {
  const address = input.trim()
  const found = batchValidateResult.networkIds.map(async (id): Promise<AddressItem[]> => {
    const { watchingAccountEnabled } = await serviceNetwork.getVaultSettings({ networkId: id })
    // Where watching is off, this is false and the network isn't even read.
    const network = watchingAccountEnabled && (await serviceNetwork.getNetworkSafe({ networkId: id }))
    if (!network) return []
    const addressInfo = await serviceValidator.localValidateAddress({ networkId: id, address })
    return addressInfo.isValid
      ? [{ type: EUniversalSearchType.Address, payload: { addressInfo, network } }]
      : []
  })
  // Caught one by one, so a network that can't be read costs its own result and no other.
  const items = (await Promise.all(found.map((each) => each.catch(() => [])))).flat()
  const current = networkId ? await serviceNetwork.getNetworkSafe({ networkId }) : undefined
  return { items: sortAddressResults(items, current) }
}
