import type { BigNumber } from 'bignumber.js'
import type { AccountTokenValue } from '@shared/types/serverToken'
import { toDecimalOr } from './toDecimalOr'

type Keyed = { $key: string }
type Ordered = { order?: number }
/** Not every token of a list needs an entry, or a whole one. */
type Values = Record<string, Partial<AccountTokenValue> | undefined>
type SortArguments<Token> = {
  tokens?: Token[]
  map?: Values
  sortDirection?: 'asc' | 'desc'
}

function compareBy<Token>(tokens: Token[], direction: 'asc' | 'desc', read: (token: Token) => BigNumber) {
  const values = new Map(tokens.map((token) => [token, read(token)]))
  const sign = direction === 'desc' ? -1 : 1
  return (a: Token, b: Token) => sign * (values.get(a)?.comparedTo(values.get(b) ?? 0) ?? 0)
}

/** Sorts the given list itself. Tokens without a value count as less than those worth nothing. */
export function sortTokensByFiatValue<Token extends Keyed>({
  tokens = [],
  map = {},
  sortDirection = 'desc',
}: SortArguments<Token>): Token[] {
  return tokens.sort(compareBy(tokens, sortDirection, ({ $key }) => toDecimalOr(-1, map[$key]?.fiatValue)))
}

export function sortTokensByPrice<Token extends Keyed>({
  tokens = [],
  map = {},
  sortDirection = 'desc',
}: SortArguments<Token>): Token[] {
  return tokens.toSorted(compareBy(tokens, sortDirection, ({ $key }) => toDecimalOr(0, map[$key]?.price)))
}

/** Tokens without an order come last, as they are. */
export function sortTokensByOrder<Token extends Ordered>({ tokens }: { tokens: Token[] }): Token[] {
  const placeOf = ({ order }: Token) => order ?? Number.MAX_VALUE
  return tokens.toSorted((a, b) => placeOf(a) - placeOf(b))
}

/** By value; those that are worth nothing and then those of unknown value follow by order. */
export function sortTokensCommon<Token extends Keyed & Ordered>({
  tokens,
  tokenListMap = {},
}: {
  tokens: Token[]
  tokenListMap?: Values
}): Token[] {
  const sorted = sortTokensByFiatValue({ tokens: [...tokens], map: tokenListMap })
  const valueOf = ({ $key }: Token) => toDecimalOr(-1, tokenListMap[$key]?.fiatValue)
  return [
    ...sorted.filter((token) => valueOf(token).gt(0)),
    ...sortTokensByOrder({ tokens: sorted.filter((token) => valueOf(token).isZero()) }),
    ...sortTokensByOrder({ tokens: sorted.filter((token) => valueOf(token).lt(0)) }),
  ]
}
