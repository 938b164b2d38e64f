/*
 * Chooses the coin's platform and network, asks the swap service for the token there, and turns
 * the first answer into the form's parameters. Without a network or a token only the tab type is
 * returned, so the caller can still open the form.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { swapDefaultSetTokens } from '@shared/constants/swapTokens'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import type { MarketTokenDetailV1 } from '@shared/types/marketCoin'
import { findTradeNetworkId, findTradePlatform } from './findTradePlatform'

export type TradedCoin = Pick<MarketTokenDetailV1, 'symbol' | 'detailPlatforms' | 'platforms'>

/** What the swap form starts with for a coin of the market: it is bought, a network's own coin pays. */
export async function fetchSwapPair(coin: TradedCoin) {
  const platform = findTradePlatform(coin)
  const networkId = findTradeNetworkId(platform, coin.symbol)
  const [token] = networkId
    ? await backgroundApiProxy.serviceSwap.fetchSwapTokenDetails({
        networkId,
        contractAddress: platform?.tokenAddress ?? '',
      })
    : []
  const swapTabSwitchType = ESwapTabSwitchType.SWAP
  if (!token) return { swapTabSwitchType }
  // Here the coin itself is the one that pays, and the token to buy is left open.
  if (token.isNative) return { swapTabSwitchType, importFromToken: token }
  // Undefined for a network without default tokens; the coin is still set as the one to buy.
  const importFromToken = swapDefaultSetTokens[token.networkId]?.fromToken
  return { swapTabSwitchType, importFromToken, importToToken: token }
}
