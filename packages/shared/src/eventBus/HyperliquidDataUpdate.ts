import type {
  AllMidsEvent,
  CandleEvent,
  L2BookEvent,
  UserFillsEvent,
  UserNonFundingLedgerUpdatesEvent,
  WebData2Event,
} from '@nktkas/hyperliquid/api/subscription'
import type { ESubscriptionType } from '@shared/types/perpsFeed'

/** A message of the exchange. Those about the active asset aren't announced: they go into states. */
export type HyperliquidDataUpdate = {
  /** What it is about. */
  type: 'market' | 'account'
} & (
  | { subType: ESubscriptionType.ALL_MIDS; data: AllMidsEvent }
  | { subType: ESubscriptionType.L2_BOOK; data: L2BookEvent }
  | { subType: ESubscriptionType.CANDLE; data: CandleEvent }
  | { subType: ESubscriptionType.WEB_DATA2; data: WebData2Event }
  | { subType: ESubscriptionType.USER_FILLS; data: UserFillsEvent }
  | { subType: ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES; data: UserNonFundingLedgerUpdatesEvent }
)
