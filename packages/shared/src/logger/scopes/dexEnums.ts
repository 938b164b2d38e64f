// Values of the market's events.
export { EEnterWay } from '@shared/enums/enterWay'

export enum EDexListName {
  Trending = 'Trending',
  Watchlist = 'Watchlist',
}

/**
 * Some values differ from their member names, so compare with the member and not with a guessed
 * text: Volume is 'v24hUSD', not 'volume'.
 */
export enum ESortWay {
  Liquidity = 'liquidity',
  Volume = 'v24hUSD',
  MC = 'mc',
  Default = 'default',
}

export enum ECopyFrom {
  Homepage = 'Homepage',
  Detail = 'Detail',
  Search = 'Search',
  Others = 'Others',
}

export enum EVisitTarget {
  OfficialWebsite = 'OfficialWebsite',
  X = 'X',
  SearchOnX = 'SearchOnX',
}

export enum ESwapType {
  Buy = 'Buy',
  Sell = 'Sell',
}

/**
 * A preset is recorded by its number as text, not by the amount it stands for.
 */
export enum EAmountEnterType {
  Preset1 = '1',
  Preset2 = '2',
  Preset3 = '3',
  Preset4 = '4',
  Manual = 'Manual',
}

export enum ESlippageSetting {
  Auto = 'Auto',
  Manual = 'Manual',
}

/**
 * Shares its texts with ECopyFrom except Recommend, but TypeScript doesn't accept a member of one
 * enum for the other.
 */
export enum EWatchlistFrom {
  Homepage = 'Homepage',
  Detail = 'Detail',
  Search = 'Search',
  Recommend = 'Recommend',
  Others = 'Others',
}

export enum ERouter {
  OKX = 'OKX',
}

export enum ETabSelect {
  Transactions = 'Transactions',
  Portfolio = 'Portfolio',
  Holders = 'Holders',
}

/**
 * Day and week are bare letters without a number, so parseInt, which reads 15 from '15m', gives
 * NaN for 'D' and 'W'.
 */
export enum ETVIntervalSelect {
  OneMin = '1m',
  FifteenMin = '15m',
  OneHour = '1h',
  FourHour = '4h',
  Day = 'D',
  Week = 'W',
}

export enum ETVPriceMCSelect {
  Price = 'Price',
  MC = 'MC',
}
