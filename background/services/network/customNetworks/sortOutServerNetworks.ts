import { ENetworkStatus } from '@shared/enums/networkStatus'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { ServerNetwork } from '@shared/types/serverNetwork'

const presetIds = new Set(Object.values(getNetworkIdsMap()))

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
  const listed = serverNetworks.filter(({ status }) => status === ENetworkStatus.LISTED)
  const replacing = serverNetworks.filter((network) => listed.includes(network) || presetIds.has(network.id))
  const replacingIds = new Set(replacing.map(({ id }) => id))
  return {
    keptNetworks: isLocalStart ? listed : listed.filter(({ id }) => !presetIds.has(id)),
    replacedIds: customNetworks.map(({ id }) => id).filter((id) => replacingIds.has(id)),
  }
}
