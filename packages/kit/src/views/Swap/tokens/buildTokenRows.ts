import type { TextMatch } from '@components/index'
import { buildBaseFuse } from '@shared/helpers/buildFuse'
import { toDecimal } from '@shared/numbers/toDecimal'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { SwapToken } from '@shared/types/swapToken'

/** A token, and where a search has hit it. */
export type SwapTokenRow = SwapToken | { item: SwapToken; matches: readonly (TextMatch & { key?: string })[] }

export const readTokenRow = (row: SwapTokenRow) => ('item' in row ? row : { item: row, matches: [] })

export const keyOfToken = (token: SwapToken) => `${token.networkId} ${normalizeTokenContractAddress(token)}`

const hasBalance = ({ balanceParsed }: SwapToken) => toDecimal(balanceParsed ?? 0).gt(0)
const worthOf = ({ fiatValue }: SwapToken) => toDecimal(fiatValue ?? 0)

/** Those that have the text in a name or symbol, or whose contract it is, the closest first. */
function search(tokens: SwapToken[], keywords: string): SwapTokenRow[] {
  // Quotes keep several words together, and "|" would part them.
  const text = keywords.replaceAll(/["|]/g, ' ').trim()
  if (!text) return []
  const hits = buildBaseFuse(tokens, { keys: ['symbol', 'name', 'contractAddress'] }).search(`'"${text}"`)
  return hits.map(({ item, matches = [] }) => ({ item, matches }))
}

/**
 * What can be chosen: first what the account has, by its worth, then what else the server lists, and at last what only
 * a search has brought up. Nobody vouches for the latter: whoever names a contract gets to see it.
 */
export function buildTokenRows({
  listed,
  owned = [],
  keywords = '',
  found = [],
}: {
  listed: SwapToken[]
  /** With the account's figures, where the list has none. */
  owned?: SwapToken[]
  keywords?: string
  found?: SwapToken[]
}): { rows: SwapTokenRow[]; firstUnverified: number } {
  const known = new Map([...listed, ...owned].map((token) => [keyOfToken(token), token]))
  const all = new Map([...found.map((token) => [keyOfToken(token), token] as const), ...known])
  const hits = keywords ? search([...all.values()], keywords) : [...known.values()]
  const hitKeys = new Set(hits.map((row) => keyOfToken(readTokenRow(row).item)))
  // The server may have reasons of its own to name one.
  const others = found.filter((token) => !hitKeys.has(keyOfToken(token)))
  const candidates = [...hits, ...others.map((token) => all.get(keyOfToken(token)) ?? token)]

  const isVerified = (row: SwapTokenRow) => {
    const { item } = readTokenRow(row)
    return item.isNative || known.has(keyOfToken(item))
  }
  const verified = candidates.filter(isVerified)
  const own = verified
    .filter((row) => hasBalance(readTokenRow(row).item))
    .toSorted((a, b) => worthOf(readTokenRow(b).item).comparedTo(worthOf(readTokenRow(a).item)) ?? 0)
  const rest = verified.filter((row) => !hasBalance(readTokenRow(row).item))
  const unverified = candidates.filter((row) => !isVerified(row))
  return {
    rows: [...own, ...rest, ...unverified],
    firstUnverified: unverified.length > 0 ? verified.length : -1,
  }
}
