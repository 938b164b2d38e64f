import type { UserFillsResponse, UserNonFundingLedgerUpdatesResponse } from '@nktkas/hyperliquid/api/info'
import type { BigNumber } from 'bignumber.js'
import type { Exchange } from '../../chains/Exchange'
import type { PerpsVault, PerpsWithdrawal } from '../../chains/PerpsVault'
import type { TokenBook, TokenMarket, TokenTrade } from '../../chains/TokenMarket'
import type { EngineState, Order, PerpsEngine } from './engine/PerpsEngine'

/** What is asked of the chain that the exchange stands on. */
export type PerpsChain = {
  open: () => Promise<{
    openExchange?: () => Promise<Pick<Exchange, 'readPrices'> & { market: Pick<TokenMarket, 'readBooks'> }>
    perpsVault?: PerpsVault
  }>
}

/** A key that may trade for a user, but take nothing out. */
export type Agent = { address: string; user: string; name: string; validUntil: number }

export type OrderRecord = {
  order: Order
  status: 'open' | 'filled' | 'canceled' | 'triggered'
  statusTimestamp: number
}

/** What the exchange knows of its users besides their accounts. Addresses are in lower case. */
export type Members = {
  /** By address. */
  agents: Map<string, Agent>
  /** By signer. */
  nonces: Map<string, number[]>
  /** The highest that a user allows a builder, in tenths of a basis point, by both addresses. */
  builderFees: Map<string, BigNumber>
  /** Codes, by user. */
  referrers: Map<string, string>
  /** Transactions that were credited. */
  deposits: Map<string, true>
  /** Where the next look for deposits begins. */
  nextBlock: number
  withdrawals: PerpsWithdrawal[]
  /** In hours since 1970. */
  lastFunding: number
}

export type PerpsState = { engine: EngineState; members: Members }

/** Its time is in seconds. */
export type PerpsTrade = Pick<TokenTrade, 'time' | 'priceBefore' | 'price' | 'amount' | 'value'>

/** The oldest first, by user. */
export type Histories = {
  fills: Map<string, UserFillsResponse>
  ledger: Map<string, UserNonFundingLedgerUpdatesResponse>
  /** Made here, by coin. */
  trades: Map<string, (PerpsTrade & { tid: number })[]>
  /** By user and by number. */
  orders: Map<string, Map<number, OrderRecord>>
}

/** The exchange while it is open. */
export type Perps = {
  engine: PerpsEngine
  members: Members
  histories: Histories
  /** What became of the price, by coin. */
  books: ReadonlyMap<string, TokenBook>
  now: () => number
  addToLedger: (user: string, update: UserNonFundingLedgerUpdatesResponse[number]) => void
  /** Answers wait for it: a kill must not undo what was told. */
  save: () => Promise<void>
  /** Looks at the chain now: at prices, deposits and what is to be paid out. */
  look: () => Promise<void>
  /** Runs after each change, and at least every few seconds. Gives the way to end that. */
  follow: (onChange: () => void) => () => void
  stop: () => Promise<void>
}
