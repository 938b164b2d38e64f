import type { AggregateTokenConfigMap } from '@shared/types/aggregateToken'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type NetworkToken = { networkId: string; address: string; name?: string; symbol?: string; logoURI?: string }

type AggregateTokens = {
  aggregateTokenConfigMap?: AggregateTokenConfigMap
  /** By the aggregate token's key: what it stands for on each network. */
  allAggregateTokenMap?: Record<string, { tokens: NetworkToken[] }>
  /** By indexed account or account, and by the aggregate token's key. */
  tokenDetails?: Record<string, Record<string, { lastActiveTabName?: string }>>
}

/** Which tokens of several networks are one asset, as the server says. */
export class SimpleDbEntityAggregateToken extends SimpleDbEntityBase<AggregateTokens> {
  readonly entityName = simpleDbEntityNames.aggregateToken
}
