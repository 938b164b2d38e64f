import { checkWrappedTokenPair, equalTokenNoCaseSensitive } from '@shared/tokens/compareTokens'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'

/** What the market's token can be bought with. The network's coin comes first, or else what isn't the token itself, wrapped. */
export function listPaymentTokens(
  defaultTokens: readonly SwapPresetToken[],
  marketToken: SwapPresetToken,
): SwapPresetToken[] {
  const rank = (token: SwapPresetToken) => {
    if (token.isNative) return 0
    return checkWrappedTokenPair({ fromToken: token, toToken: marketToken }) ? 2 : 1
  }
  return defaultTokens
    .filter((token) => !equalTokenNoCaseSensitive({ token1: token, token2: marketToken }))
    .toSorted((a, b) => rank(a) - rank(b))
}
