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
  if (fromToken.contractAddress === toToken.contractAddress) return false
  const wrapped = wrappedTokens.find(({ networkId }) => networkId === fromToken.networkId)
  if (!wrapped) return false
  return [fromToken, toToken].every(
    ({ isNative, contractAddress }) =>
      isNative || contractAddress?.toLowerCase() === wrapped.address.toLowerCase(),
  )
}
