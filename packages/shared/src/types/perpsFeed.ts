/** The exchange's names of its feeds. */
export enum ESubscriptionType {
  ALL_MIDS = 'allMids',
  L2_BOOK = 'l2Book',
  ACTIVE_ASSET_CTX = 'activeAssetCtx',
  /**
   * Of one user in one coin, whereas `activeAssetCtx` is the same for everybody.
   */
  ACTIVE_ASSET_DATA = 'activeAssetData',
  CANDLE = 'candle',
  WEB_DATA2 = 'webData2',
  USER_FILLS = 'userFills',
  /**
   * Deposits, withdrawals and transfers, for example, but no funding payments.
   */
  USER_NON_FUNDING_LEDGER_UPDATES = 'userNonFundingLedgerUpdates',
}
