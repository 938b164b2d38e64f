import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { readByContract } from '../tokens/readByContract'

/** With the decimals that the tokens themselves tell. */
export async function countByContracts(quote: SwapQuoteResult): Promise<SwapQuoteResult> {
  const [fromTokenInfo, toTokenInfo] = await Promise.all([
    readByContract(quote.fromTokenInfo),
    readByContract(quote.toTokenInfo),
  ])
  return { ...quote, fromTokenInfo, toTokenInfo }
}
