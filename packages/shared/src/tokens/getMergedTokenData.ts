/*
 * Joins the three sections of an account into one more, in the order of tokens, small balances,
 * risky ones, and passes the three through unchanged.
 */
import type { AccountTokenListPart } from '@shared/types/serverToken'

type Section = Pick<AccountTokenListPart, 'data' | 'keys' | 'map'>
type Sections = { tokens: Section; smallBalanceTokens: Section; riskTokens: Section }

/** Adds one list of all tokens to an account's three. */
export function getMergedTokenData(sections: Sections): Sections & { allTokens: Section } {
  const { tokens, smallBalanceTokens, riskTokens } = sections
  const all = [tokens, smallBalanceTokens, riskTokens]
  // Should a `$key` be in several maps, the later section's value wins.
  const allTokens = {
    data: all.flatMap(({ data }) => data),
    keys: all.map(({ keys }) => keys).join('_'),
    map: { ...tokens.map, ...smallBalanceTokens.map, ...riskTokens.map },
  }
  return { allTokens, tokens, smallBalanceTokens, riskTokens }
}
