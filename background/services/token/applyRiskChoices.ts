import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { AccountToken, AccountTokenList, AccountTokenListPart } from '@shared/types/serverToken'

/** Addresses of tokens that the user judged otherwise than the server. */
export type RiskChoices = { blockedTokens: Record<string, true>; unblockedTokens: Record<string, true> }

/** Puts tokens that the user blocked among the risky ones, and those that the user trusts among the others. */
export function applyRiskChoices({
  list,
  choices: { blockedTokens, unblockedTokens },
}: {
  list: AccountTokenList
  choices: RiskChoices
}): AccountTokenList {
  const keyOf = ({ networkId, address }: AccountToken) =>
    normalizeTokenContractAddress({ networkId, contractAddress: address })
  const isBlocked = (token: AccountToken) => Boolean(blockedTokens[keyOf(token)])
  const isTrusted = (token: AccountToken) => Boolean(unblockedTokens[keyOf(token)])
  const { tokens, smallBalanceTokens, riskTokens } = list
  const shown = [...tokens.data, ...smallBalanceTokens.data]
  const blocked = shown.filter(isBlocked)
  const trusted = riskTokens.data.filter(isTrusted)
  if (blocked.length + trusted.length === 0) return list

  const map = { ...tokens.map, ...smallBalanceTokens.map, ...riskTokens.map }
  const build = (data: AccountToken[], { keys }: AccountTokenListPart): AccountTokenListPart => ({
    data,
    map: Object.fromEntries(data.flatMap(({ $key }) => (map[$key] ? [[$key, map[$key]]] : []))),
    // Another choice makes another list.
    keys: [keys, ...blocked.map(keyOf), ...trusted.map(keyOf)].join('_'),
    fiatValue: data
      .reduce((sum, { $key }) => sum.plus(toDecimalOr(0, map[$key]?.fiatValue)), toDecimalOr(0, 0))
      .toFixed(),
  })
  const keep = (token: AccountToken) => !isBlocked(token)
  return {
    tokens: build([...tokens.data.filter(keep), ...trusted], tokens),
    smallBalanceTokens: build(smallBalanceTokens.data.filter(keep), smallBalanceTokens),
    riskTokens: build([...riskTokens.data.filter((token) => !isTrusted(token)), ...blocked], riskTokens),
  }
}
