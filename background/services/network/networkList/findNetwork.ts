import { AGGREGATE_TOKEN_MOCK_NETWORK_ID } from '@shared/constants/aggregateToken'
import { dangerAggregateTokenNetworkRepresent } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { NetworkList } from './buildNetworkList'

export type NetworkQuery = { networkId?: string; code?: string }

/** By id, else by code. Some callers have one text that may be either, or an id without its last part. */
export async function findNetwork({
  query: { networkId = '', code },
  getNetworkList,
}: {
  query: NetworkQuery
  getNetworkList: () => Promise<NetworkList>
}): Promise<ServerNetwork | undefined> {
  if (networkId === AGGREGATE_TOKEN_MOCK_NETWORK_ID) return dangerAggregateTokenNetworkRepresent
  const { networksById } = await getNetworkList()
  const network = networksById.get(networkId)
  if (network || !code) return network
  const ofCode = [...networksById.values()].find((candidate) => candidate.code === code)
  return ofCode ?? networksById.get(`${networkId}--0`) ?? networksById.get(`${networkId}--1`)
}
