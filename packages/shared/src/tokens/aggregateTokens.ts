/*
 * Groups the tokens that count as one asset on several networks under a shared key, and sums their
 * values there. The server's config decides what belongs together: its keys hold network and
 * contract, and its common symbol yields the group's key. Lists and values travel in two maps
 * under the same keys, so a caller passes the maps returned for one token into the call for the
 * next. The merge functions join two such maps. The other functions build the groups from the
 * config alone, or compare them with what the account holds.
 */
import { AGGREGATE_TOKEN_MOCK_NETWORK_ID } from '@shared/constants/aggregateToken'
import type {
  AggregateTokenConfigMap,
  AggregateTokenListMap,
  AggregateTokenMember,
  AllAggregateTokenMap,
} from '@shared/types/aggregateToken'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'
import { addTokenValue } from './addTokenValue'
import { buildAggregateTokenConfigKey, buildAggregateTokenKey } from './tokenKeys'
import { toDecimalOr } from './toDecimalOr'

/** Adds to the target's entries themselves. */
export function mergeAggregateTokenMap({
  sourceMap,
  targetMap,
}: {
  sourceMap: AccountTokenMap
  targetMap: AccountTokenMap
}): AccountTokenMap {
  // New keys go only into this copy, but the entries are shared, so a sum also shows in
  // `targetMap`. An entry that only the source has is taken over as the same object.
  const result = { ...targetMap }
  for (const [$key, source] of Object.entries(sourceMap)) {
    const target = result[$key]
    if (target) addTokenValue({ target, source })
    else result[$key] = source
  }
  return result
}

/** Adds to the target's entries themselves. */
export function mergeAggregateTokenListMap({
  sourceMap,
  targetMap,
}: {
  sourceMap: AggregateTokenListMap
  targetMap: AggregateTokenListMap
}): AggregateTokenListMap {
  const result = { ...targetMap }
  for (const [$key, { tokens }] of Object.entries(sourceMap)) {
    const target = result[$key]
    // The target's tokens come first, so where both sides have a `$key`, the target's token is the
    // one that stays.
    if (target?.tokens) target.tokens = uniqueByKey([...target.tokens, ...tokens])
    else result[$key] = { tokens }
  }
  return result
}

function uniqueByKey(tokens: AccountToken[]): AccountToken[] {
  const keys = new Set<string>()
  // `add` returns the set, which is truthy: the first token of a key passes, and later ones fail
  // on `has`. Keys a, b, a leave a, b in their old order.
  return tokens.filter(({ $key }) => !keys.has($key) && keys.add($key))
}

type AggregateArguments = {
  networkId: string
  networkName: string
  accountId: string
  token: AccountToken
  /** The account's values, by `$key`. */
  tokenMap: AccountTokenMap
  aggregateTokenListMap: AggregateTokenListMap
  aggregateTokenMap: AccountTokenMap
  aggregateTokenConfigMapRawData: AggregateTokenConfigMap
}

/** Puts a token under the aggregate token that it belongs to, if there is one. */
export function buildAggregateTokenListData({
  networkId,
  networkName,
  accountId,
  token,
  tokenMap,
  aggregateTokenListMap,
  aggregateTokenMap,
  aggregateTokenConfigMapRawData,
}: AggregateArguments): {
  isAggregateToken: boolean
  aggregateTokenListMap: AggregateTokenListMap
  aggregateTokenMap: AccountTokenMap
} {
  const lists = { ...aggregateTokenListMap }
  const values = { ...aggregateTokenMap }
  const config =
    aggregateTokenConfigMapRawData[buildAggregateTokenConfigKey({ networkId, tokenAddress: token.address })]
  if (!config) return { isAggregateToken: false, aggregateTokenListMap: lists, aggregateTokenMap: values }

  // The token's own logo and name step in only where the config has none. The config's name goes
  // to the common token alone, while the member keeps its own.
  const { commonSymbol, logoURI = token.logoURI, name = token.name, order } = config
  const $key = buildAggregateTokenKey({ commonSymbol })
  const member = { ...token, accountId, networkId, networkName, order, commonSymbol, logoURI }
  const known = lists[$key]
  // The first member shapes the common token, and later ones only join `tokens`. Nothing is
  // deduplicated here, so a token passed twice is listed twice.
  lists[$key] = known
    ? { ...known, tokens: [...known.tokens, member] }
    : {
        commonToken: {
          ...token,
          $key,
          address: $key,
          networkId: AGGREGATE_TOKEN_MOCK_NETWORK_ID,
          accountId,
          isAggregateToken: true,
          commonSymbol,
          logoURI,
          name,
        },
        tokens: [member],
      }
  // A token without a value is listed all the same; the group's sum just stays as it was.
  const source = tokenMap[token.$key]
  if (source) {
    // A bridged and an own token may stand on one network.
    const sum = values[$key] && { ...values[$key] }
    // `addTokenValue` writes into its target, so it gets a copy, and the entry in the map that was
    // passed in keeps its old sum.
    if (sum) addTokenValue({ target: sum, source })
    values[$key] = sum ?? { ...source }
  }
  return { isAggregateToken: true, aggregateTokenListMap: lists, aggregateTokenMap: values }
}

/** Puts what the server says of single tokens under the assets that they are. */
export function buildAllAggregateTokenMap(configMap: AggregateTokenConfigMap): AllAggregateTokenMap {
  const all: AllAggregateTokenMap = {}
  for (const [configKey, config] of Object.entries(configMap)) {
    const { commonSymbol: symbol = '', name = symbol, logoURI = '', order } = config
    // Only the first underscore separates, so an address may contain more of them, but a network
    // id none: "a_b_c" gives network "a" and address "b_c".
    const end = configKey.indexOf('_')
    const place = { networkId: configKey.slice(0, end), address: configKey.slice(end + 1) }
    const { tokens } = (all[buildAggregateTokenKey({ commonSymbol: symbol })] ??= { tokens: [] })
    tokens.push({ ...place, name, symbol, logoURI, order })
  }
  return all
}

/** Those of an asset's tokens of which the account has nothing. */
export function findUnheldTokens({
  held,
  all = [],
}: {
  held: AccountToken[]
  all?: AggregateTokenMember[]
}): AggregateTokenMember[] {
  const keyOf = ({ networkId, address: tokenAddress }: AggregateTokenMember) =>
    buildAggregateTokenConfigKey({ networkId, tokenAddress })
  // Compared by network and contract, as the config's members carry no account.
  const heldKeys = new Set(held.map(keyOf))
  return all.filter((token) => !heldKeys.has(keyOf(token)))
}

/** Finds the one token that has value, so that a page can open it at once. */
export function checkIsOnlyOneTokenHasBalance<Token extends Pick<AccountToken, '$key'>>({
  aggregateTokenList,
  allAggregateTokenList,
  tokenMap,
}: {
  aggregateTokenList: Token[]
  allAggregateTokenList: unknown[]
  tokenMap?: AccountTokenMap
}): { tokenHasBalance?: Token; tokenHasBalanceCount: number } {
  // A count of 0 from here means that there was nothing to decide, not that no token has value.
  if (!tokenMap || aggregateTokenList.length < 2 || allAggregateTokenList.length > 0) {
    return { tokenHasBalanceCount: 0 }
  }
  // Counts worth, not amount: a token without a known value falls back to -1 and drops out. Values
  // 12, 0 and none give a count of 1 and that token; 12 and 3 give 2 and no token.
  const valuable = aggregateTokenList.filter(({ $key }) => toDecimalOr(-1, tokenMap[$key]?.fiatValue).gt(0))
  return {
    tokenHasBalance: valuable.length === 1 ? valuable[0] : undefined,
    tokenHasBalanceCount: valuable.length,
  }
}
