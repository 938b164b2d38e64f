import { vaultFactory } from '@chains/vaultFactory'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'

/** With the decimals that the tokens themselves tell: by wrong ones, a hundred times as much would look as reviewed. */
export async function countByContracts(quote: SwapQuoteResult): Promise<SwapQuoteResult> {
  const count = async (token: SwapToken): Promise<SwapToken> => {
    const vault = await vaultFactory.getChainOnlyVault({ networkId: token.networkId })
    const known = await vault.getToken(token.contractAddress)
    return { ...token, decimals: known?.decimals ?? token.decimals }
  }
  const [fromTokenInfo, toTokenInfo] = await Promise.all([
    count(quote.fromTokenInfo),
    count(quote.toTokenInfo),
  ])
  return { ...quote, fromTokenInfo, toTokenInfo }
}
