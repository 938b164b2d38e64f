import { vaultFactory } from '@chains/vaultFactory'
import type { SwapToken } from '@shared/types/swapToken'

/**
 * As the token itself or the network tells. By a server's wrong decimals, a hundred times as much would look as reviewed,
 * and by a wrong name, something worthless is sold and the network's coin paid.
 */
export async function readByContract(token: SwapToken): Promise<SwapToken> {
  const { networkId, contractAddress } = token
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const known = contractAddress ? await vault.getToken(contractAddress) : await vault.getNetwork()
  const { decimals, symbol } = known ?? token
  return { ...token, decimals, symbol: symbol || token.symbol, isNative: contractAddress === '' }
}
