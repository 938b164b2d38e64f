/** The exchange's names of its feeds. */
export enum ESubscriptionType {
  ALL_MIDS = 'allMids',
  L2_BOOK = 'l2Book',
  ACTIVE_ASSET_CTX = 'activeAssetCtx',
  ACTIVE_ASSET_DATA = 'activeAssetData',
  WEB_DATA2 = 'webData2',
  USER_FILLS = 'userFills',
  USER_NON_FUNDING_LEDGER_UPDATES = 'userNonFundingLedgerUpdates',
}

// The exchange's messages, as far as the app reads them. Prices, sizes and amounts are decimal texts.

export type PerpsAllMids = {
  /** By coin. */
  mids: Record<string, string>
}

export type PerpsBookLevel = { px: string; sz: string; n: number }

export type PerpsL2Book = {
  coin: string
  /** Milliseconds. */
  time: number
  /** Bids and asks, each with the best price first. */
  levels: [PerpsBookLevel[], PerpsBookLevel[]]
}

export type PerpsAssetCtx = {
  midPx?: string | null
  markPx: string
  oraclePx: string
  prevDayPx: string
  funding: string
  openInterest: string
  dayNtlVlm: string
}

export type PerpsMarginSummary = {
  accountValue: string
  totalMarginUsed: string
  totalNtlPos: string
  totalRawUsd: string
}

export type PerpsPosition = {
  coin: string
  /** Below zero on a short position. */
  szi: string
  positionValue: string
  unrealizedPnl: string
}

export type PerpsOpenOrder = {
  oid: number
  coin: string
  /** Buy or sell. */
  side: 'B' | 'A'
  orderType: string
  reduceOnly: boolean
  /** Takes profit or stops the loss of a whole position. */
  isPositionTpsl: boolean
  limitPx: string
  triggerPx: string
  triggerCondition: string
  /** What is left of `origSz`. */
  sz: string
  origSz: string
}

export type PerpsWebData2 = {
  user: string
  clearinghouseState: {
    marginSummary: PerpsMarginSummary
    crossMarginSummary: PerpsMarginSummary
    crossMaintenanceMarginUsed: string
    withdrawable: string
    assetPositions: { position: PerpsPosition }[]
  }
  openOrders: PerpsOpenOrder[]
  /** In the order of the asset ids. */
  assetCtxs: PerpsAssetCtx[]
}

export type PerpsFill = {
  coin: string
  /** Milliseconds. */
  time: number
}

export type PerpsUserFills = {
  user: string
  /** All that is known, not only what is new. */
  isSnapshot?: boolean
  fills: PerpsFill[]
}

export type PerpsLedgerUpdate = {
  /** Milliseconds. */
  time: number
  hash: string
  /** Which members there are depends on the type. */
  delta: {
    type: string
    user?: string
    usdc?: string
    amount?: string
    usdcValue?: string
    netWithdrawnUsd?: string
    requestedUsd?: string
    accountValue?: string
    fee?: string
  }
}

export type PerpsLedgerUpdates = {
  user: string
  isSnapshot?: boolean
  nonFundingLedgerUpdates: PerpsLedgerUpdate[]
}
