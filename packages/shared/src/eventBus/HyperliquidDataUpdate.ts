import type {
  ESubscriptionType,
  PerpsAllMids,
  PerpsL2Book,
  PerpsLedgerUpdates,
  PerpsUserFills,
  PerpsWebData2,
} from '@shared/types/perpsFeed'

/** A message of the exchange. Those about the active asset aren't announced: they go into states. */
export type HyperliquidDataUpdate = {
  /** The kind of feed. */
  type: string
} & (
  | { subType: ESubscriptionType.ALL_MIDS; data: PerpsAllMids }
  | { subType: ESubscriptionType.L2_BOOK; data: PerpsL2Book }
  | { subType: ESubscriptionType.WEB_DATA2; data: PerpsWebData2 }
  | { subType: ESubscriptionType.USER_FILLS; data: PerpsUserFills }
  | { subType: ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES; data: PerpsLedgerUpdates }
)
