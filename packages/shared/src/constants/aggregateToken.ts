import { dangerAggregateTokenNetworkRepresent } from '@shared/networks/presetNetworks'

/** The network id that aggregate tokens carry. */
export const AGGREGATE_TOKEN_MOCK_NETWORK_ID = dangerAggregateTokenNetworkRepresent.id
