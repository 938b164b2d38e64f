import { ENetworkStatus } from '@shared/enums/networkStatus'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { ServerNetwork } from '@shared/types/serverNetwork'

const presetIds = new Set(Object.values(getNetworkIdsMap()))

/**
 * The id says for which chain is signed. Written as "evm--01", Ethereum would pass for a test network, and with other
 * decimals a hundred coins for one.
 */
const isWhatItSays = ({ id, impl, chainId, decimals }: ServerNetwork): boolean =>
  impl === IMPL_EVM && id === `${IMPL_EVM}--${chainId}` && /^[1-9]\d*$/.test(chainId) && decimals === 18

/** Which of the server's networks are kept, and which of the user's own they or preset networks replace. */
export function sortOutServerNetworks({
  serverNetworks,
  customNetworks,
  isLocalStart,
}: {
  serverNetworks: ServerNetwork[]
  customNetworks: ServerNetwork[]
  /** Then the server's list also tells which preset networks it knows. */
  isLocalStart: boolean
}): { keptNetworks: ServerNetwork[]; replacedIds: string[] } {
  const listed = serverNetworks.filter(
    (network) =>
      network.status === ENetworkStatus.LISTED && (presetIds.has(network.id) || isWhatItSays(network)),
  )
  const replacing = serverNetworks.filter((network) => listed.includes(network) || presetIds.has(network.id))
  const replacingIds = new Set(replacing.map(({ id }) => id))
  return {
    keptNetworks: isLocalStart ? listed : listed.filter(({ id }) => !presetIds.has(id)),
    replacedIds: customNetworks.map(({ id }) => id).filter((id) => replacingIds.has(id)),
  }
}
