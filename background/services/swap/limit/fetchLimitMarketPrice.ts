/*
 * Asks the server for the market prices of both tokens of a limit order at the same time, and
 * gives either the two of them or none.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'

type Token = Pick<SwapPresetToken, 'networkId' | 'contractAddress'>

/** Both are empty unless both are known: one price alone says nothing about the pair. */
export async function fetchLimitMarketPrice({
  backgroundApi,
  fromToken,
  toToken,
}: {
  backgroundApi: BackgroundApi
  fromToken: Token
  toToken: Token
}): Promise<{ fromTokenPrice: string; toTokenPrice: string }> {
  const fetchPrice = async ({ networkId, contractAddress: tokenAddress }: Token) =>
    (await backgroundApi.callServer('fetchLimitMarketPrice', { tokenAddress, networkId })).price
  try {
    // One failed request rejects the whole, so a price that did arrive is dropped as well.
    const [fromTokenPrice, toTokenPrice] = await Promise.all([fetchPrice(fromToken), fetchPrice(toToken)])
    return { fromTokenPrice, toTokenPrice }
  } catch {
    // The failure isn't passed on: a caller has to look for empty texts.
    return { fromTokenPrice: '', toTokenPrice: '' }
  }
}
