/*
 * Answers questions about markets, accounts, orders and fees from the state of the open exchange,
 * without asking for a signature. `answerInfo` picks the question by the message's type, `define`
 * reads the message by its form, and the answer is put together from the engine, the members and
 * the histories. Unknown types, unreadable messages and unknown coins throw a `Refusal`, which is
 * left to the caller to turn into an answer.
 */
import {
  ActiveAssetDataRequest,
  AllMidsRequest,
  CandleSnapshotRequest,
  ClearinghouseStateRequest,
  ExtraAgentsRequest,
  FrontendOpenOrdersRequest,
  HistoricalOrdersRequest,
  L2BookRequest,
  MarginTableRequest,
  MaxBuilderFeeRequest,
  MetaAndAssetCtxsRequest,
  MetaRequest,
  OrderStatusRequest,
  ReferralRequest,
  UserFeesRequest,
  UserFillsByTimeRequest,
  UserFillsRequest,
  UserNonFundingLedgerUpdatesRequest,
  UserRoleRequest,
  type ReferralResponse,
} from '@nktkas/hyperliquid/api/info'
import { isRecord } from '../../readFields'
import { listAgents } from './approveAgent'
import { describeAccount, describeTradable } from './describe/describeAccount'
import { describeCandles } from './describe/describeCandles'
import { joinFills, readAddress } from './describe/describeFill'
import { describeFees } from './describe/describeFees'
import { describeBook, describeContexts, describeMeta, describeMids } from './describe/describeMarkets'
import { describeOrders, describeRecord } from './describe/describeOrder'
import { markets } from './engine/markets'
import { builder } from './perpConfig'
import type { Perps } from './Perps'
import { nameBuilder } from './placeOrders'
import { readMessage, Refusal, type Form } from './readMessage'

/** Longer lists are cut, as the real exchange does. */
export const longestList = 2000

type Question = (perps: Perps, message: unknown) => unknown

/**
 * Ties a form to its answer, so that each answer gets a message already read and typed, and none
 * runs on one that can't be read.
 */
const define =
  <Message>(form: Form<Message>, answer: (perps: Perps, message: Message) => unknown): Question =>
  (perps, message) =>
    answer(perps, readMessage(form, message))

/**
 * Gives the message back unchanged, so that it can wrap an argument in place: the check is then
 * over before anything is described.
 */
export const withKnownCoin = <Message extends { coin: string }>(message: Message): Message => {
  if (!markets.some(({ name }) => name === message.coin)) throw new Refusal(`Unknown coin ${message.coin}`)
  return message
}

type Range = { startTime?: number; endTime?: number | null }
/**
 * Both ends count: from 100 to 200 takes in 100 and 200, but not 201. A missing start means 0; an
 * end that is missing or null means no end, while an end of 0 stays 0.
 */
const isWithin = ({ startTime = 0, endTime }: Range, time: number) =>
  time >= startTime && time <= (endTime ?? Infinity)

/**
 * Only `referredBy` depends on the user; the rest is the same for everybody, as no volume or
 * rewards are counted here.
 */
const describeReferral = ({ members }: Perps, user: string): ReferralResponse => {
  const code = members.referrers.get(user)
  return {
    referredBy: code === undefined ? null : { referrer: builder, code },
    cumVlm: '0.0',
    unclaimedRewards: '0.0',
    claimedRewards: '0.0',
    builderRewards: '0.0',
    referrerState: { stage: 'needToTrade', data: { required: '10000.0' } },
    rewardHistory: [],
    tokenToState: [],
  }
}

/** By type. Users are addresses in lower case. */
const questions: Readonly<Record<string, Question>> = {
  meta: define(MetaRequest, describeMeta),
  metaAndAssetCtxs: define(MetaAndAssetCtxsRequest, (perps) => [describeMeta(), describeContexts(perps)]),
  marginTable: define(MarginTableRequest, (_, { id }) => {
    // The tables come as pairs of id and table; only the table is the answer.
    const found = describeMeta().marginTables.find(([tableId]) => tableId === id)
    if (!found) throw new Refusal('Unknown margin table')
    return found[1]
  }),
  allMids: define(AllMidsRequest, ({ engine }) => describeMids(engine)),
  l2Book: define(L2BookRequest, (perps, message) => describeBook(perps, withKnownCoin(message))),
  candleSnapshot: define(CandleSnapshotRequest, (perps, { req }) =>
    describeCandles(perps, withKnownCoin(req)),
  ),
  clearinghouseState: define(ClearinghouseStateRequest, ({ engine, now }, { user }) =>
    describeAccount(engine, user, now()),
  ),
  activeAssetData: define(ActiveAssetDataRequest, ({ engine }, message) =>
    describeTradable(engine, message.user, withKnownCoin(message).coin),
  ),
  frontendOpenOrders: define(FrontendOpenOrdersRequest, ({ engine }, { user }) =>
    describeOrders(engine.listOrders(user)),
  ),
  historicalOrders: define(HistoricalOrdersRequest, ({ histories }, { user }) =>
    [...(histories.orders.get(user)?.values() ?? [])].toReversed().slice(0, longestList).map(describeRecord),
  ),
  orderStatus: define(OrderStatusRequest, ({ histories }, { user, oid }) => {
    // `oid` may be the exchange's number or the client's own id, so both are compared. Should an
    // id match more than one record, the one added last wins, as a Map keeps the order of
    // insertion.
    const record = [...(histories.orders.get(user)?.values() ?? [])].findLast(
      ({ order }) => order.oid === oid || order.cloid === oid,
    )
    return record ? { status: 'order', order: describeRecord(record) } : { status: 'unknownOid' }
  }),
  userFills: define(UserFillsRequest, ({ histories }, { user, aggregateByTime }) => {
    const fills = histories.fills.get(user) ?? []
    // Fills are stored oldest first and joined in that order, then turned round and cut last. So
    // of 2500 fills the newest 2000 remain, and with `aggregateByTime` the limit counts joined
    // fills.
    return (aggregateByTime ? joinFills(fills) : fills).toReversed().slice(0, longestList)
  }),
  userFillsByTime: define(UserFillsByTimeRequest, ({ histories }, message) => {
    // Filtered before joining, so a joined fill contains nothing from outside the range.
    const fills = (histories.fills.get(message.user) ?? []).filter(({ time }) => isWithin(message, time))
    const wanted = message.aggregateByTime ? joinFills(fills) : fills
    // Oldest first unless `reversed`, and the cut follows the order: of 2500 fills in the range,
    // the plain answer holds the oldest 2000 and the reversed one the newest 2000. Whoever wants
    // the rest has to ask again with another range.
    return (message.reversed ? wanted.toReversed() : wanted).slice(0, longestList)
  }),
  userNonFundingLedgerUpdates: define(UserNonFundingLedgerUpdatesRequest, ({ histories }, message) =>
    (histories.ledger.get(message.user) ?? [])
      .filter(({ time }) => isWithin(message, time))
      .slice(0, longestList),
  ),
  extraAgents: define(ExtraAgentsRequest, (perps, { user }) =>
    listAgents(perps, user)
      .filter(({ name }) => name)
      .map(({ address, name, validUntil }) => ({ address: readAddress(address), name, validUntil })),
  ),
  maxBuilderFee: define(
    MaxBuilderFeeRequest,
    ({ members }, message) =>
      members.builderFees.get(nameBuilder(message.user, message.builder))?.toNumber() ?? 0,
  ),
  userRole: define(UserRoleRequest, ({ engine }, { user }) => ({
    role: engine.accounts.has(user) ? 'user' : 'missing',
  })),
  userFees: define(UserFeesRequest, describeFees),
  referral: define(ReferralRequest, (perps, { user }) => describeReferral(perps, user)),
}

export function answerInfo(perps: Perps, message: unknown): unknown {
  // A record without a type gives the text 'undefined', which no question is called, so it ends in
  // the refusal below.
  const type = isRecord(message) ? String(message.type) : ''
  // A plain lookup would also find what every object inherits: a type of 'constructor' would give
  // a function that is no question.
  const answer = Object.hasOwn(questions, type) ? questions[type] : undefined
  if (!answer) throw new Refusal(`This exchange has no information "${type}"`)
  return answer(perps, message)
}
