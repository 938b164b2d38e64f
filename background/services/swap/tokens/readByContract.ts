import { vaultFactory } from '@chains/vaultFactory'
import type { SwapToken } from '@shared/types/swapToken'

/**
 * Names and decimals as the token's contract or the network tells them. By a server's wrong decimals, a hundred times
 * as much would look as reviewed. By a wrong name, the user would mean to sell something worthless, and pay the
 * network's coin.
 */
export async function readByContract(token: SwapToken): Promise<SwapToken> {
  const { networkId, contractAddress } = token
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const known = contractAddress ? await vault.getToken(contractAddress) : await vault.getNetwork()
  const { decimals, symbol } =
    known ?? (await vault.countByContract({ ...token, name: token.name ?? '', address: contractAddress }))
  return { ...token, decimals, symbol: symbol || token.symbol, isNative: contractAddress === '' }
}
