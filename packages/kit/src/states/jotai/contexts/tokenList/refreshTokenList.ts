import type { Getter, Setter } from 'jotai'
import { mergeDeriveTokenList } from '@shared/tokens/mergeDeriveTokens'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'
import { sortTokens, splitTokens, uniqueTokens } from './arrangeTokens'
import {
  aggregateTokensMapAtom,
  smallBalanceTokenListAtom,
  smallBalanceTokensFiatValueAtom,
  tokenListAtom,
  tokenListMapAtom,
} from './atoms'

export type TokenListRefresh = {
  /** Names the data that the tokens come from. */
  keys: string
  tokens: AccountToken[]
  /** Adds to the list in place of replacing it. */
  merge?: boolean
  /** The types of one account's addresses share a row. */
  mergeDerive?: boolean
  /** Moves what doesn't fit into the main list to the small balances. */
  split?: boolean
  /** What the tokens are worth, beside what the store knows. */
  map?: AccountTokenMap
}

export function refreshTokenList(
  get: Getter,
  set: Setter,
  { keys, tokens: newTokens, merge, mergeDerive, split, map: ownMap }: TokenListRefresh,
): void {
  const main = get(tokenListAtom())
  if (!merge) {
    if (main.keys !== keys) set(tokenListAtom(), { tokens: uniqueTokens(newTokens), keys })
    return
  }
  if (newTokens.length === 0) return

  const small = get(smallBalanceTokenListAtom())
  const map = { ...get(tokenListMapAtom()), ...get(aggregateTokensMapAtom()), ...ownMap }
  const merged = mergeDeriveTokenList({
    sourceTokens: newTokens,
    targetTokens: [...main.tokens, ...small.smallBalanceTokens],
    mergeDeriveAssets: mergeDerive,
  })
  const tokens = sortTokens({ tokens: uniqueTokens(merged), map })
  if (!split) {
    set(tokenListAtom(), { tokens, keys })
    return
  }
  const parts = splitTokens({ tokens, map })
  set(tokenListAtom(), { tokens: parts.tokens, keys: `${main.keys}_${keys}` })
  set(smallBalanceTokensFiatValueAtom(), parts.smallBalanceFiatValue)
  set(smallBalanceTokenListAtom(), {
    smallBalanceTokens: parts.smallBalanceTokens,
    keys: `${small.keys}_${keys}`,
  })
}
