/*
 * Filters an account's tokens by the typed text. The list handed in with the query is used if
 * there is one, else the stored tokens are read, and the matches come back with the token map of
 * the same source.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { getFilteredTokenBySearchKey } from '@shared/tokens/getFilteredTokenBySearchKey'
import type { AggregateTokenListMap } from '@shared/types/aggregateToken'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'

/** What the home screen holds already. */
export type TokenCaches = {
  tokenListCache?: AccountToken[]
  tokenListCacheMap?: AccountTokenMap
  aggregateTokenListCacheMap?: AggregateTokenListMap
}

/** Without the caches, among what was stored of the account. */
export async function searchAccountAssets({
  backgroundApi,
  input,
  tokenListCache: tokens,
  tokenListCacheMap: tokenMap = {},
  aggregateTokenListCacheMap,
  ...account
}: TokenCaches & {
  backgroundApi: BackgroundApi
  input: string
  accountId: string
  networkId: string
}): Promise<{ tokens: AccountToken[]; tokenMap: AccountTokenMap }> {
  const find = (all: AccountToken[]) =>
    getFilteredTokenBySearchKey({
      tokens: all,
      searchKey: input.trim(),
      aggregateTokenListMap: aggregateTokenListCacheMap,
      allowEmptyWhenBelowMinLength: true,
    })
  // An empty list counts as a cache too: it gives no matches, and storage isn't read.
  if (tokens) return { tokens: find(tokens), tokenMap }
  const stored = await backgroundApi.serviceToken.getAccountLocalTokens(account)
  // Tokens of small balance are stored apart, so both lists are joined, or those would never be
  // found.
  return {
    tokens: find([...stored.tokenList, ...stored.smallBalanceTokenList]),
    tokenMap: stored.tokenListMap,
  }
}
