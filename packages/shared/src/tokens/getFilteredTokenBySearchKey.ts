/*
 * Narrows a token list to what a typed search key matches, after adding the server's finds if
 * asked to. An aggregate token is judged together with its members and stays or goes as one row.
 */
import { SEARCH_KEY_MIN_LENGTH } from '@shared/constants/search'
import type { AggregateTokenListMap } from '@shared/types/aggregateToken'
import type { AccountToken } from '@shared/types/serverToken'

type Arguments = {
  tokens: AccountToken[]
  searchKey: string
  /** Add what the server found to what the account has. */
  searchAll?: boolean
  searchTokenList?: AccountToken[]
  allowEmptyWhenBelowMinLength?: boolean
  aggregateTokenListMap?: AggregateTokenListMap
  searchKeyLengthThreshold?: number
}

const getIdentity = ({ address, networkId }: AccountToken) => `${address}_${networkId}`

function addFoundTokens({
  tokens,
  searchTokenList = [],
  aggregateTokenListMap = {},
}: Arguments): AccountToken[] {
  // A find that already belongs to one of the aggregate tokens would show up a second time beside
  // that row, so it is left out.
  const members = new Set(
    Object.values(aggregateTokenListMap).flatMap((aggregate) => aggregate.tokens.map(getIdentity)),
  )
  const unique = new Map<string, AccountToken>()
  for (const token of [...tokens, ...searchTokenList.filter((found) => !members.has(getIdentity(found)))]) {
    const identity = getIdentity(token)
    // The account's tokens are walked first, so they win over the server's version of the same
    // token.
    if (!unique.has(identity)) unique.set(identity, token)
  }
  return [...unique.values()]
}

/** Names and symbols match in part, addresses only as a whole. */
export function getFilteredTokenBySearchKey(search: Arguments): AccountToken[] {
  const { searchKey, aggregateTokenListMap = {}, searchKeyLengthThreshold = SEARCH_KEY_MIN_LENGTH } = search
  const tokens = search.searchAll && search.searchTokenList ? addFoundTokens(search) : search.tokens
  // Too short a key doesn't filter: the caller gets either the whole list, finds included, or
  // nothing.
  if (!searchKey || searchKey.length < searchKeyLengthThreshold) {
    return search.allowEmptyWhenBelowMinLength ? [] : tokens
  }

  const key = searchKey.trim().toLowerCase()
  const matches = ({ address }: AccountToken, ...names: (string | undefined)[]) =>
    address.toLowerCase() === key || names.some((name) => name?.toLowerCase().includes(key))
  return tokens.filter((token) => {
    if (!token.isAggregateToken) return matches(token, token.name, token.symbol)
    // One matching member keeps the row, so pasting the contract of a single network finds the
    // aggregate token.
    const members = aggregateTokenListMap[token.$key]?.tokens ?? []
    // Its own names are what the user reads in the list.
    return [token, ...members].some((each) => matches(each, each.name, each.symbol, each.commonSymbol))
  })
}
