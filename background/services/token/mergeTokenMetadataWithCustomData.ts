/*
 * Fills gaps in a token's symbol and name from a list of custom tokens that the caller has already
 * read, which keeps the function synchronous.
 */
import type { AccountToken } from '@shared/types/serverToken'
import type { TokenInfo } from '@shared/types/tokenInfo'

/** A token that came without symbol or name gets what the user called it. */
export function mergeTokenMetadataWithCustomDataSync<
  Token extends Pick<TokenInfo, 'address' | 'symbol' | 'name'>,
>({
  token,
  customTokens,
  networkId,
}: {
  token: Token
  customTokens: Pick<AccountToken, 'address' | 'networkId' | 'symbol' | 'name'>[]
  networkId: string
}): Token {
  if (token.symbol && token.name) return token
  const custom = customTokens.find(
    (candidate) =>
      candidate.networkId === networkId && candidate.address.toLowerCase() === token.address.toLowerCase(),
  )
  if (!custom) return token
  // Each field falls back on its own: symbol "ABC" with an empty name keeps "ABC" and takes only
  // the custom name.
  return { ...token, symbol: token.symbol || custom.symbol, name: token.name || custom.name }
}
