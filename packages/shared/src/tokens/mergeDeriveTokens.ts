import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'
import { addTokenValue } from './addTokenValue'

/** Leaves the account out of a token's key, so that all derivation types of one account share it. */
function getMergedKey($key: string): string {
  const parts = $key.split('_')
  return `${parts[0]}_${parts.at(-1)}`
}

type MergeListArguments<Token> = { sourceTokens: Token[]; targetTokens: Token[]; mergeDeriveAssets?: boolean }

/** With `mergeDeriveAssets` the target list itself grows, by one row for each token of all types. */
export function mergeDeriveTokenList<Token extends Pick<AccountToken, '$key' | 'mergeAssets'>>({
  sourceTokens,
  targetTokens,
  mergeDeriveAssets,
}: MergeListArguments<Token>): Token[] {
  if (!mergeDeriveAssets) return [...targetTokens, ...sourceTokens]
  const keys = new Set(targetTokens.map(({ $key }) => $key))
  for (const token of sourceTokens) {
    const $key = token.mergeAssets ? getMergedKey(token.$key) : token.$key
    if (token.mergeAssets && keys.has($key)) continue
    targetTokens.push(token.mergeAssets ? { ...token, $key } : token)
    keys.add($key)
  }
  return targetTokens
}

type MergeMapArguments = {
  sourceMap: AccountTokenMap
  targetMap: AccountTokenMap
  mergeDeriveAssets?: boolean
}

/** Sums the types under the merged keys, beside the entries of each type. */
export function mergeDeriveTokenListMap({
  sourceMap,
  targetMap,
  mergeDeriveAssets,
}: MergeMapArguments): AccountTokenMap {
  const result = { ...targetMap }
  for (const [$key, source] of mergeDeriveAssets ? Object.entries(sourceMap) : []) {
    const mergedKey = getMergedKey($key)
    const merged = result[mergedKey]
    if (merged && !result[$key]) {
      addTokenValue({ target: merged, source })
      result[mergedKey] = { ...merged }
    } else {
      // A type that was there already has been loaded anew, and the sum starts again with it.
      result[mergedKey] = { ...source }
    }
  }
  return { ...result, ...sourceMap }
}
