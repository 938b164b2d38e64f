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

/**
 * What an aggregate token is on one network, where the account may have none of it. Only that network knows its
 * decimals: they differ from one to the other.
 */
export type AggregateTokenMember = Pick<
  AccountToken,
  'networkId' | 'address' | 'name' | 'symbol' | 'logoURI' | 'order'
>

/** Of which the account has none. Without an account, it has no address on that network either. */
export type UnheldToken = AggregateTokenMember & Pick<AccountToken, '$key' | 'accountId' | 'isNative'>

/** By the aggregate token's `$key`: all that it stands for. */
export type AllAggregateTokenMap = Record<string, { tokens: AggregateTokenMember[] }>
