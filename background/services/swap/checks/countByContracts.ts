import { vaultFactory } from '@chains/vaultFactory'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapToken } from '@shared/types/swapToken'
import { readByContract } from '../tokens/readByContract'

/** Some chains have an address for their coin, too. What is compared has one name. */
async function readToken(token: SwapToken): Promise<SwapToken> {
  const vault = await vaultFactory.getChainOnlyVault(token)
  const [read, { nativeTokenAddress }] = await Promise.all([readByContract(token), vault.getNetworkInfo()])
  return token.contractAddress === nativeTokenAddress
    ? { ...read, contractAddress: '', isNative: true }
    : read
}

/** With the decimals that the tokens themselves tell. */
export async function countByContracts(quote: SwapQuoteResult): Promise<SwapQuoteResult> {
  const [fromTokenInfo, toTokenInfo] = await Promise.all([
    readToken(quote.fromTokenInfo),
    readToken(quote.toTokenInfo),
  ])
  return { ...quote, fromTokenInfo, toTokenInfo }
}
