import { TOKEN_LIST_HIGH_VALUE_MAX } from '@shared/constants/assetLists'
import { lacksPrice } from '@shared/tokens/lacksPrice'
import { sortTokensByFiatValue, sortTokensByOrder } from '@shared/tokens/sortTokens'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'

type TokensAndValues = { tokens: AccountToken[]; map: AccountTokenMap }

/** The first of a key stays. */
export function uniqueTokens(tokens: AccountToken[]): AccountToken[] {
  const keys = new Set<string>()
  return tokens.filter(({ $key }) => !keys.has($key) && keys.add($key))
}

/** By value, the highest first. Those without any follow in an order of their own. */
export function sortTokens({ tokens, map }: TokensAndValues): AccountToken[] {
  const sorted = sortTokensByFiatValue({ tokens: [...tokens], map })
  const count = sorted.findIndex(({ $key }) => !toDecimalOr(0, map[$key]?.fiatValue).gt(0))
  if (count < 0) return sorted
  return [...sorted.slice(0, count), ...sortTokensByOrder({ tokens: sorted.slice(count) })]
}

/** A sum of what they are worth leaves some of it out. */
export const hasUnpriced = ({ tokens, map }: { tokens: readonly AccountToken[]; map: AccountTokenMap }) =>
  tokens.some(({ $key }) => map[$key] && lacksPrice(map[$key]))

/** Only so many tokens stay in the main list. */
export function splitTokens({ tokens, map }: TokensAndValues) {
  const smallBalanceTokens = tokens.slice(TOKEN_LIST_HIGH_VALUE_MAX)
  const sum = smallBalanceTokens.reduce(
    (total, { $key }) => total.plus(toDecimalOr(0, map[$key]?.fiatValue)),
    toDecimalOr(0, 0),
  )
  return {
    tokens: tokens.slice(0, TOKEN_LIST_HIGH_VALUE_MAX),
    smallBalanceTokens,
    smallBalanceFiatValue: hasUnpriced({ tokens: smallBalanceTokens, map }) ? '-' : sum.toFixed(),
  }
}
