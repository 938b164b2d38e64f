import { mergeAggregateTokenListMap, mergeAggregateTokenMap } from '@shared/tokens/aggregateTokens'
import { mergeDeriveTokenList, mergeDeriveTokenListMap } from '@shared/tokens/mergeDeriveTokens'
import type { AggregateTokenListMap } from '@shared/types/aggregateToken'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'
import { sortTokens, splitTokens, uniqueTokens } from './arrangeTokens'

/** What one account has on one network. */
export type NetworkTokens = {
  keys: string
  /** Those of small value too, with the rows of aggregate tokens in place of their members. */
  tokens: AccountToken[]
  map: AccountTokenMap
  riskyTokens?: AccountToken[]
  riskyMap?: AccountTokenMap
  aggregateTokensMap?: AccountTokenMap
  aggregateTokensListMap?: AggregateTokenListMap
  /** The types of one account's addresses share a row. */
  mergeDerive?: boolean
}

/** Puts the answers of all networks together: one sort, however many there are. */
export function buildTokenLists(answers: NetworkTokens[]) {
  let tokens: AccountToken[] = []
  let map: AccountTokenMap = {}
  let riskyMap: AccountTokenMap = {}
  let aggregateMap: AccountTokenMap = {}
  let aggregateListMap: AggregateTokenListMap = {}
  for (const answer of answers) {
    const { mergeDerive: mergeDeriveAssets, aggregateTokensMap = {}, aggregateTokensListMap = {} } = answer
    tokens = mergeDeriveTokenList({ sourceTokens: answer.tokens, targetTokens: tokens, mergeDeriveAssets })
    map = mergeDeriveTokenListMap({ sourceMap: answer.map, targetMap: map, mergeDeriveAssets })
    riskyMap = { ...riskyMap, ...answer.riskyMap }
    // Sums are made in the first entry of each asset, which must stay as the network gave it.
    const sourceMap = structuredClone(aggregateTokensMap)
    aggregateMap = mergeAggregateTokenMap({ sourceMap, targetMap: aggregateMap })
    aggregateListMap = mergeAggregateTokenListMap({
      sourceMap: aggregateTokensListMap,
      targetMap: aggregateListMap,
    })
  }
  const values = { ...map, ...aggregateMap }
  return {
    ...splitTokens({ tokens: sortTokens({ tokens: uniqueTokens(tokens), map: values }), map: values }),
    keys: answers.map(({ keys }) => keys).join('_'),
    map,
    riskyTokens: answers.flatMap(({ riskyTokens = [] }) => riskyTokens),
    riskyMap,
    aggregateMap,
    aggregateListMap,
  }
}
