import { wrappedTokens } from '@shared/constants/swapTokens'
import { normalizeTokenContractAddress } from './tokenKeys'

type ComparedToken = { networkId?: string; contractAddress?: string; isNative?: boolean }

export function equalTokenNoCaseSensitive({
  token1,
  token2,
}: {
  token1?: ComparedToken
  token2?: ComparedToken
}): boolean {
  const networkId = token1?.networkId
  if (!networkId || networkId !== token2?.networkId) return false
  const [first, second] = [token1, token2].map(({ contractAddress }) =>
    normalizeTokenContractAddress({ networkId, contractAddress }),
  )
  return first === second
}

/** Whether a swap only wraps a native coin or unwraps it, one to one. */
export function checkWrappedTokenPair({
  fromToken,
  toToken,
}: {
  fromToken?: ComparedToken
  toToken?: ComparedToken
}): boolean {
  if (!fromToken || !toToken || fromToken.networkId !== toToken.networkId) return false
  const wrapped = wrappedTokens.find(({ networkId }) => networkId === fromToken.networkId)
  // Any other token that is called native would get the coins, and give nothing.
  const [coin, token] = fromToken.isNative ? [fromToken, toToken] : [toToken, fromToken]
  return Boolean(
    coin.isNative && wrapped && token.contractAddress?.toLowerCase() === wrapped.address.toLowerCase(),
  )
}
