/** By the server's own id of a coin. */
export type MarketWatchListItem = { coingeckoId: string; sortIndex?: number }

/** By where the token is found. */
export type MarketWatchListItemV2 = {
  /** A network id. */
  chainId: string
  /** Empty for the network's coin. */
  contractAddress: string
  isNative: boolean
  /** Lower ones come first. */
  sortIndex?: number
}
