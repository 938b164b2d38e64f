/*
 * Works out what a follower is to be told next. The type in the subscription picks a reader, which
 * checks the subscription against the client library's form on each call and then describes the
 * present state. The readers for fills and ledger entries count in feed.sent what has gone out and
 * give undefined when nothing was added. The others build their answer anew and leave it to the
 * caller to compare it with lastText, which nothing here reads or sets.
 */
import {
  ActiveAssetCtxRequest,
  ActiveAssetDataRequest,
  AllMidsRequest,
  CandleRequest,
  L2BookRequest,
  UserFillsRequest,
  UserNonFundingLedgerUpdatesRequest,
  WebData2Request,
  type WebData2Event,
} from '@nktkas/hyperliquid/api/subscription'
import { longestList, withKnownCoin } from './answerInfo'
import { listAgents } from './approveAgent'
import { describeAccount, describeTradable } from './describe/describeAccount'
import { describeCandles } from './describe/describeCandles'
import { joinFills, readAddress } from './describe/describeFill'
import {
  describeBook,
  describeContext,
  describeContexts,
  describeMeta,
  describeMids,
} from './describe/describeMarkets'
import { describeOrders } from './describe/describeOrder'
import type { Perps } from './Perps'
import { readMessage, Refusal, type Form } from './readMessage'

/** What somebody follows. */
export type Feed = {
  /** As it was asked for. */
  subscription: Record<string, unknown>
  /** The last message, which isn't sent again. */
  lastText?: string
  /** Of a list, how many entries have been sent. */
  sent?: number
}

const describeEverything = (perps: Perps, user: string): WebData2Event => {
  // Just the agent without a name is reported here. If there is none, both agent fields are null.
  const agent = listAgents(perps, user).find(({ name }) => !name)
  return {
    clearinghouseState: describeAccount(perps.engine, user, perps.now()),
    leadingVaults: [],
    totalVaultEquity: '0.0',
    openOrders: describeOrders(perps.engine.listOrders(user)),
    agentAddress: agent ? readAddress(agent.address) : null,
    agentValidUntil: agent?.validUntil ?? null,
    cumLedger: '0.0',
    meta: describeMeta(),
    assetCtxs: describeContexts(perps),
    serverTime: perps.now(),
    isVault: false,
    user: readAddress(user),
    twapStates: [],
    spotAssetCtxs: [],
  }
}

/** The whole list first, the newest on top, and from then on what is new. */
const readList = <Entry>(
  feed: Feed,
  all: readonly Entry[],
  prepare: (entries: Entry[]) => Entry[] = (entries) => entries,
) => {
  // Entries that were sent before aren't prepared again, so fills are joined within one batch
  // only. New ones stand at the end of the list: with 3 sent and 5 there, the fifth goes out
  // before the fourth.
  const news = prepare(all.slice(feed.sent ?? 0)).toReversed()
  // Has to be read before the count is set, or no list would ever count as the first. An empty
  // list gives a first message too, and sent goes from undefined to 0.
  const isFirst = feed.sent === undefined
  feed.sent = all.length
  // The cut comes after the reversal, so the oldest entries fall away. They count as sent and
  // don't follow later.
  if (isFirst) return { entries: news.slice(0, longestList), isSnapshot: true }
  return news.length > 0 ? { entries: news } : undefined
}

type Reader = (perps: Perps, feed: Feed) => unknown

/**
 * Ties a form to its reader: a subscription that doesn't fit throws a Refusal before the reader
 * runs.
 */
const define =
  <Message>(form: Form<Message>, read: (perps: Perps, message: Message, feed: Feed) => unknown): Reader =>
  (perps, feed) =>
    read(perps, readMessage(form, feed.subscription), feed)

/** By type. Users are addresses in lower case. */
const readers: Readonly<Record<string, Reader>> = {
  allMids: define(AllMidsRequest, ({ engine }) => ({ mids: describeMids(engine) })),
  l2Book: define(L2BookRequest, (perps, message) => describeBook(perps, withKnownCoin(message))),
  activeAssetCtx: define(ActiveAssetCtxRequest, (perps, message) => {
    const { coin } = withKnownCoin(message)
    return { coin, ctx: describeContext(perps, coin) }
  }),
  activeAssetData: define(ActiveAssetDataRequest, ({ engine }, message) =>
    describeTradable(engine, message.user, withKnownCoin(message).coin),
  ),
  webData2: define(WebData2Request, (perps, { user }) => describeEverything(perps, user)),
  candle: define(CandleRequest, (perps, message) => {
    const { coin, interval } = withKnownCoin(message)
    return describeCandles(perps, { coin, interval, startTime: perps.now() }).at(-1)
  }),
  userFills: define(UserFillsRequest, ({ histories }, { user, aggregateByTime }, feed) => {
    const list = readList(feed, histories.fills.get(user) ?? [], aggregateByTime ? joinFills : undefined)
    return list && { user, fills: list.entries, isSnapshot: list.isSnapshot }
  }),
  userNonFundingLedgerUpdates: define(UserNonFundingLedgerUpdatesRequest, ({ histories }, { user }, feed) => {
    const list = readList(feed, histories.ledger.get(user) ?? [])
    return list && { user, nonFundingLedgerUpdates: list.entries, isSnapshot: list.isSnapshot }
  }),
}

/** The next message, if there is any. */
export function readFeed(perps: Perps, feed: Feed): unknown {
  const type = String(feed.subscription.type)
  // Names that every object inherits, such as toString, would otherwise pass for readers. They are
  // refused like an unknown or absent type.
  const read = Object.hasOwn(readers, type) ? readers[type] : undefined
  if (!read) throw new Refusal('Invalid subscription')
  return read(perps, feed)
}
