export enum ETabMarketRoutes {
  TabMarket = 'TabMarket',
  MarketDetail = 'MarketDetail',
  MarketDetailV2 = 'MarketDetailV2',
}

export type MarketTokenParams = {
  /** Missing or empty for the network's coin. */
  tokenAddress?: string
  /** The network's short code, or its id if it has none. */
  network: string
  isNative?: boolean
  /** Where the user came from, for statistics. */
  from?: string
}

/** A token by its market id, or, with a network id, the page of `MarketTokenParams`. */
export type MarketDetailParams = { token: string } | (MarketTokenParams & { networkId: string })

export type TabMarketParamList = {
  [ETabMarketRoutes.TabMarket]: { from?: string } | undefined
  [ETabMarketRoutes.MarketDetail]: MarketDetailParams
  [ETabMarketRoutes.MarketDetailV2]: MarketTokenParams
}
