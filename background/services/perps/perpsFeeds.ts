/*
 * Turns what is on display into the set of exchange feeds it needs, and opens such feeds one at a
 * time. The list is worked out from the arguments alone, under keys made of type and parameters,
 * so two results can be compared key by key to see what to open and what to end. Opening a feed
 * wraps its events in messages tagged as market or account data. Nothing is kept here between
 * calls: the subscription that comes back is the caller's to end.
 */
import type { ISubscription, SubscriptionClient } from '@nktkas/hyperliquid'
import type {
  ActiveAssetCtxEvent,
  ActiveAssetCtxParameters,
  ActiveAssetDataEvent,
  ActiveAssetDataParameters,
  CandleParameters,
  L2BookParameters,
  UserFillsParameters,
  UserNonFundingLedgerUpdatesParameters,
  WebData2Parameters,
} from '@nktkas/hyperliquid/api/subscription'
import { PERPS_EMPTY_ADDRESS } from '@shared/constants/perps'
import type { HyperliquidDataUpdate } from '@shared/eventBus/HyperliquidDataUpdate'
import { ESubscriptionType } from '@shared/types/perpsFeed'

/**
 * Each type is tied to its own parameters, so that the switch in subscribeToFeed narrows params
 * along with type.
 */
type PerpsFeed =
  | { type: ESubscriptionType.ALL_MIDS; params: object }
  | { type: ESubscriptionType.L2_BOOK; params: L2BookParameters }
  | { type: ESubscriptionType.ACTIVE_ASSET_CTX; params: ActiveAssetCtxParameters }
  | { type: ESubscriptionType.ACTIVE_ASSET_DATA; params: ActiveAssetDataParameters }
  | { type: ESubscriptionType.CANDLE; params: CandleParameters }
  | { type: ESubscriptionType.WEB_DATA2; params: WebData2Parameters }
  | { type: ESubscriptionType.USER_FILLS; params: UserFillsParameters }
  | { type: ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES; params: UserNonFundingLedgerUpdatesParameters }

export type PerpsSubscriptionSpec = PerpsFeed & { key: string }

export type PerpsFeedMessage =
  | HyperliquidDataUpdate
  | { type: 'market'; subType: ESubscriptionType.ACTIVE_ASSET_CTX; data: ActiveAssetCtxEvent }
  | { type: 'account'; subType: ESubscriptionType.ACTIVE_ASSET_DATA; data: ActiveAssetDataEvent }

export type PerpsFeedNeeds = {
  /**
   * Null while there is no account: the feeds that need a user are then left out, and WEB_DATA2 is
   * asked for with the empty address.
   */
  currentUser: string | null
  /** The coin that is shown; may be empty. */
  currentSymbol: string
  /** How its order book is grouped. */
  l2BookOptions: Partial<L2BookParameters>
  enableLedgerUpdates: boolean
}

/** By key. */
export function listNeededFeeds({
  currentUser: user,
  currentSymbol: coin,
  l2BookOptions: { nSigFigs, mantissa },
  enableLedgerUpdates,
}: PerpsFeedNeeds): Record<string, PerpsSubscriptionSpec> {
  const feeds: PerpsFeed[] = [{ type: ESubscriptionType.ALL_MIDS, params: {} }]
  if (coin) {
    // Null, undefined and 0 are left out rather than sent, so they all lead to the same key:
    // nSigFigs 5 with mantissa null gives just { nSigFigs: 5 }.
    const grouping = { ...(nSigFigs && { nSigFigs }), ...(mantissa && { mantissa }) }
    feeds.push(
      { type: ESubscriptionType.L2_BOOK, params: { coin, ...grouping } },
      { type: ESubscriptionType.ACTIVE_ASSET_CTX, params: { coin } },
      { type: ESubscriptionType.CANDLE, params: { coin, interval: '1m' } },
    )
  }
  // It has the figures of all markets, too, and those are for everybody.
  feeds.push({ type: ESubscriptionType.WEB_DATA2, params: { user: user ?? PERPS_EMPTY_ADDRESS } })
  if (user) {
    feeds.push(
      // As the history is read: trades of one order at one time are one.
      { type: ESubscriptionType.USER_FILLS, params: { user, aggregateByTime: true } },
    )
    if (coin) feeds.push({ type: ESubscriptionType.ACTIVE_ASSET_DATA, params: { user, coin } })
    if (enableLedgerUpdates) {
      feeds.push({ type: ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES, params: { user } })
    }
  }
  // JSON.stringify keeps the order in which properties were written, so that order must stay fixed
  // or equal feeds get different keys. The key of the candle feed for ETH ends in
  // {"coin":"ETH","interval":"1m"}; another coin makes another key, and thus another feed.
  const specs = feeds.map((feed) => ({ ...feed, key: `${feed.type} ${JSON.stringify(feed.params)}` }))
  return Object.fromEntries(specs.map((spec) => [spec.key, spec]))
}

/** Resolves once the exchange has agreed. The first messages may come before. */
export async function subscribeToFeed({
  client,
  feed: { type, params },
  tell,
}: {
  client: SubscriptionClient
  feed: PerpsFeed
  tell: (message: PerpsFeedMessage) => void
}): Promise<ISubscription> {
  // There is no default: a type added to PerpsFeed without a case here would end the function
  // without a subscription, which strict type checks report.
  switch (type) {
    case ESubscriptionType.ALL_MIDS:
      return client.allMids((data) => tell({ type: 'market', subType: type, data }))
    case ESubscriptionType.L2_BOOK:
      return client.l2Book(params, (data) => tell({ type: 'market', subType: type, data }))
    case ESubscriptionType.ACTIVE_ASSET_CTX:
      return client.activeAssetCtx(params, (data) => tell({ type: 'market', subType: type, data }))
    case ESubscriptionType.ACTIVE_ASSET_DATA:
      return client.activeAssetData(params, (data) => tell({ type: 'account', subType: type, data }))
    case ESubscriptionType.CANDLE:
      return client.candle(params, (data) => tell({ type: 'market', subType: type, data }))
    case ESubscriptionType.WEB_DATA2:
      return client.webData2(params, (data) => tell({ type: 'account', subType: type, data }))
    case ESubscriptionType.USER_FILLS:
      return client.userFills(params, (data) => tell({ type: 'account', subType: type, data }))
    case ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES:
      return client.userNonFundingLedgerUpdates(params, (data) =>
        tell({ type: 'account', subType: type, data }),
      )
  }
}
