/*
 * Folds the tokens of one account on one network into list rows. Each token goes through
 * buildAggregateTokenListData, which tells whether it belongs to an asset shared by several
 * networks. Those that do give way to the common token of their asset, and the others keep their
 * own row. The two aggregate maps grow from token to token and are returned beside the rows.
 */
import type { TokenAccount } from '@kit/hooks/homeAccount/listTokenAccounts'
import type { NetworkTokens } from '@kit/states/jotai/contexts/tokenList'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { buildAggregateTokenListData } from '@shared/tokens/aggregateTokens'
import type { AggregateTokenConfigMap, AggregateTokenListMap } from '@shared/types/aggregateToken'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'

export type AccountTokens = {
  account: TokenAccount
  keys: string
  tokens: AccountToken[]
  riskyTokens: AccountToken[]
  /** Of all tokens. */
  map: AccountTokenMap
  /** Empty where each token keeps a row of its own. */
  aggregateTokens: AggregateTokenConfigMap
}

/** Puts assets that lie on several networks into one row each. */
export function toNetworkTokens({
  account: { accountId, networkId },
  keys,
  tokens,
  riskyTokens,
  map,
  aggregateTokens,
}: AccountTokens): NetworkTokens & { accountId: string; networkId: string } {
  let aggregateTokensMap: AccountTokenMap = {}
  let aggregateTokensListMap: AggregateTokenListMap = {}
  const networkName = networkHelpers.getLocalNetworkInfo(networkId)?.name ?? ''
  // This filter gathers as well: each pass hands in the maps that the pass before returned, so a
  // token must be visited once.
  const ownRows = tokens.filter((token) => {
    const gathered = buildAggregateTokenListData({
      networkId,
      networkName,
      accountId,
      token,
      tokenMap: map,
      aggregateTokenListMap: aggregateTokensListMap,
      aggregateTokenMap: aggregateTokensMap,
      aggregateTokenConfigMapRawData: aggregateTokens,
    })
    aggregateTokensMap = gathered.aggregateTokenMap
    aggregateTokensListMap = gathered.aggregateTokenListMap
    return !gathered.isAggregateToken
  })
  // Each entry gives one row, or none without a common token. If B and C of the tokens A, B and C
  // fall into one entry, the rows are A and then their common token.
  const sharedRows = Object.values(aggregateTokensListMap).flatMap(({ commonToken }) => commonToken ?? [])
  return {
    accountId,
    networkId,
    keys,
    tokens: [...ownRows, ...sharedRows],
    map,
    riskyTokens,
    riskyMap: map,
    aggregateTokensMap,
    aggregateTokensListMap,
    mergeDerive: tokens.some(({ mergeAssets }) => mergeAssets),
  }
}
