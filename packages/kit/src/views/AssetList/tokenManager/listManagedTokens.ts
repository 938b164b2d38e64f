/*
 * Merges the listed, added, hidden and found tokens into rows without repeats, and works out for
 * each whether it is listed.
 */
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { AggregateTokenListMap } from '@shared/types/aggregateToken'
import type { AccountToken } from '@shared/types/serverToken'

export type ManagedToken = { token: AccountToken; isListed: boolean }

/**
 * The network belongs to the key because an address can recur on another one.
 */
const keyOf = ({ networkId, address }: AccountToken) =>
  `${networkId}_${normalizeTokenContractAddress({ networkId, contractAddress: address })}`

/** Each token once, network by network, with whether the home page lists it. */
export function listManagedTokens({
  listed,
  added,
  hidden,
  found,
  aggregateTokenListMap,
}: {
  /** What the home page shows. */
  listed: AccountToken[]
  added: AccountToken[]
  hidden: AccountToken[]
  /** What a search found beside them. */
  found: AccountToken[]
  aggregateTokenListMap: AggregateTokenListMap
}): ManagedToken[] {
  // An aggregate token gives way to its members; one that is missing from the map adds nothing.
  const own = listed.flatMap((token) =>
    token.isAggregateToken ? (aggregateTokenListMap[token.$key]?.tokens ?? []) : [token],
  )
  const hiddenKeys = new Set(hidden.map(keyOf))
  const listedKeys = new Set([...own, ...added].map(keyOf))
  const unique = new Map<string, AccountToken>()
  // The first source that has a token sets its place and its data, so search results never replace
  // what the account's lists hold.
  for (const token of [...own, ...added, ...hidden, ...found]) {
    if (!unique.has(keyOf(token))) unique.set(keyOf(token), token)
  }
  // Hidden beats the rest: a token in both added and hidden gets false.
  return [...unique].map(([key, token]) => ({
    token,
    isListed: listedKeys.has(key) && !hiddenKeys.has(key),
  }))
}
