import type { AccountToken } from '@shared/types/serverToken'

/** What the server says of one network's token that belongs to an aggregate token. */
type AggregateTokenConfig = {
  commonSymbol?: string
  name?: string
  logoURI?: string
  order?: number
}

/** By `buildAggregateTokenConfigKey`. */
export type AggregateTokenConfigMap = Record<string, AggregateTokenConfig>

/** By the aggregate token's `$key`: its row, and the account's tokens that it stands for. */
export type AggregateTokenListMap = Record<string, { tokens: AccountToken[]; commonToken?: AccountToken }>
