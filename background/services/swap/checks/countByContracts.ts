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

/** By a server's decimals or name, a fee of "0.0001 ETH" or "5 FREE" would stand for all the coins there are. */
export async function countFees({
  fee,
  fromTokenInfo: { networkId },
}: SwapQuoteResult): Promise<SwapQuoteResult['fee']> {
  if (!fee?.otherFeeInfos) return fee
  const otherFeeInfos = await Promise.all(
    fee.otherFeeInfos.map(async ({ token, amount }) => ({
      amount,
      token: token.networkId === networkId ? await readToken(token) : token,
    })),
  )
  return { ...fee, otherFeeInfos }
}

/** With the decimals that the tokens themselves tell. */
export async function countByContracts(quote: SwapQuoteResult): Promise<SwapQuoteResult> {
  const [fromTokenInfo, toTokenInfo, fee] = await Promise.all([
    readToken(quote.fromTokenInfo),
    readToken(quote.toTokenInfo),
    countFees(quote),
  ])
  return { ...quote, fromTokenInfo, toTokenInfo, ...(fee && { fee }) }
}
