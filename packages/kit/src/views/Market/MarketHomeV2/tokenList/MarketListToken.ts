import type { MarketTokenDetail } from '@shared/types/marketToken'
import { safeNumber } from './safeNumber'

/** A row of the market's lists. Figures that aren't known are 0. */
export type MarketListToken = {
  /** Two rows may have the same: they are told apart by network and address. */
  id: string
  name: string
  symbol: string
  /** Empty for a network's coin. */
  address: string
  price: number
  /** In percent. */
  change24h: number
  marketCap: number
  liquidity: number
  transactions: number
  uniqueTraders: number
  holders: number
  turnover: number
  tokenImageUri: string
  networkLogoUri: string
  networkId: string
  /** Of the list that the row stands in. */
  chainId: string
  /** In milliseconds. */
  firstTradeTime?: number
  sortIndex?: number
  isNative?: boolean
  communityRecognized?: boolean
  walletInfo?: { buy: number; sell: number }
}

/** What the server tells of a token. Of one that it doesn't know, only the place is there. */
type ApiItem = Partial<MarketTokenDetail> & Pick<MarketTokenDetail, 'address' | 'name' | 'symbol'>

type ListPlace = { chainId: string; networkLogoUri: string; sortIndex?: number }

export function transformApiItemToToken(
  item: ApiItem,
  { chainId, networkLogoUri, sortIndex }: ListPlace,
): MarketListToken {
  const { address, name, symbol, isNative, communityRecognized } = item
  return {
    id: `${address}${name}${networkLogoUri}${symbol}`,
    name,
    symbol,
    address,
    price: safeNumber(item.price),
    change24h: safeNumber(item.priceChange24hPercent),
    marketCap: safeNumber(item.marketCap),
    liquidity: safeNumber(item.liquidity),
    transactions: safeNumber(item.trade24hCount),
    uniqueTraders: safeNumber(item.uniqueWallet24h),
    holders: item.holders || 0,
    turnover: safeNumber(item.volume24h),
    tokenImageUri: item.logoUrl ?? '',
    networkLogoUri,
    networkId: item.networkId || chainId,
    chainId,
    firstTradeTime: item.firstTradeTime ? Number(item.firstTradeTime) : undefined,
    sortIndex,
    isNative,
    communityRecognized,
    walletInfo: { buy: safeNumber(item.buy24hCount), sell: safeNumber(item.sell24hCount) },
  }
}
