/*
 * Finds the address of a coin's picture.
 */
import { findCoinPicture } from '@kit/pictures/findPicture'
import { HYPERLIQUID_API_URL, HYPERLIQUID_MAINNET_API_URL } from '@shared/constants/buildSettings'
import { HYPER_LIQUID_ORIGIN } from '@shared/constants/perps'

/** Missing for coins that only a local exchange knows. */
export function getHyperliquidTokenImageUrl(coin: string): string | undefined {
  const isRealExchange = HYPERLIQUID_API_URL === HYPERLIQUID_MAINNET_API_URL
  const onItsSite = `${HYPER_LIQUID_ORIGIN}/coins/${encodeURIComponent(coin)}.svg`
  // What findCoinPicture knows goes first. An empty coin gets no address on the site, as it would
  // name no picture.
  return findCoinPicture(coin) ?? (coin && isRealExchange ? onItsSite : undefined)
}
