/** Kinds of results of the search over everything. */
export enum EUniversalSearchType {
  Address = 'Address',
  MarketToken = 'MarketToken',
  V2MarketToken = 'V2MarketToken',
  AccountAssets = 'AccountAssets',
  Dapp = 'Dapp',
}
