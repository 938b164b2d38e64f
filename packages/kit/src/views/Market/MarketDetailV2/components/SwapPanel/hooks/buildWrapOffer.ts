import { wrappedTokens } from '@shared/constants/swapTokens'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/enums/swap'
import { checkWrappedTokenPair } from '@shared/tokens/compareTokens'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'

/** A coin and its wrapped token are had for each other one to one, and nobody needs to be asked. */
export function buildWrapOffer({
  fromToken,
  toToken,
  amount,
}: {
  fromToken: SwapToken
  toToken: SwapToken
  amount: string
}): SwapQuoteResult | undefined {
  if (!checkWrappedTokenPair({ fromToken, toToken })) return undefined
  const known = wrappedTokens.find(({ networkId }) => networkId === fromToken.networkId)
  // Its contract is who carries it out.
  const { name, logoURI } = fromToken.isNative ? toToken : fromToken
  return {
    info: { provider: 'wrapped', providerName: name, providerLogo: known?.logo || logoURI },
    fromTokenInfo: fromToken,
    toTokenInfo: toToken,
    fromAmount: amount,
    toAmount: amount,
    protocol: EProtocolOfExchange.SWAP,
    kind: ESwapQuoteKind.SELL,
    isWrapped: true,
  }
}
