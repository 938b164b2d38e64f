/*
 * Shortens an account's three token lists until together they hold no more than the limit, and
 * reduces the value map to the tokens that remain. When everything fits, the given lists and map
 * are returned as they are, not as copies.
 */
import type { AccountToken, AccountTokenMap, AccountTokenValue } from '@shared/types/serverToken'

type Arguments = {
  tokenList: AccountToken[]
  smallBalanceTokenList: AccountToken[]
  riskyTokenList: AccountToken[]
  limit: number
  tokenListMap: AccountTokenMap
}

type FilteredLists = {
  filteredTokenList: AccountToken[]
  filteredSmallBalanceTokenList: AccountToken[]
  filteredRiskyTokenList: AccountToken[]
  filteredTokenListMap: Record<string, Partial<AccountTokenValue>>
}

/** Keeps three lists within one size. Risky tokens go first, then small balances, each from the end. */
export function filterAccountTokenListByLimit({
  tokenList,
  smallBalanceTokenList,
  riskyTokenList,
  limit,
  tokenListMap,
}: Arguments): FilteredLists {
  let excess = tokenList.length + smallBalanceTokenList.length + riskyTokenList.length - limit
  if (excess <= 0) {
    return {
      filteredTokenList: tokenList,
      filteredSmallBalanceTokenList: smallBalanceTokenList,
      filteredRiskyTokenList: riskyTokenList,
      filteredTokenListMap: tokenListMap,
    }
  }

  const cut = (list: AccountToken[]) => {
    const kept = list.slice(0, Math.max(0, list.length - excess))
    // What one list couldn't give up is left for the next, so the order of the three calls decides
    // who loses first. With 4 tokens, 2 small balances, 3 risky ones and a limit of 5, the excess
    // is 4: all 3 risky ones go, then 1 small balance, and the tokens stay whole.
    excess -= list.length - kept.length
    return kept
  }
  const filteredRiskyTokenList = cut(riskyTokenList)
  const filteredSmallBalanceTokenList = cut(smallBalanceTokenList)
  const filteredTokenList = cut(tokenList)
  const kept = [...filteredTokenList, ...filteredSmallBalanceTokenList, ...filteredRiskyTokenList]
  return {
    filteredTokenList,
    filteredSmallBalanceTokenList,
    filteredRiskyTokenList,
    filteredTokenListMap: Object.fromEntries(kept.map(({ $key }) => [$key, tokenListMap[$key] ?? {}])),
  }
}
