import type BigNumber from 'bignumber.js'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

/** Somebody has bought the token or sold it. Prices are in dollars for one token. */
export type TokenTrade = {
  id: string
  txId: string
  /** In seconds, as all times here. */
  time: number
  /** Who sent the transaction. */
  trader: string
  /** Nobody: the trade belongs to the past that a new chain was given. */
  isSimulated: boolean
  /** The pool's address. */
  pool: string
  isBuy: boolean
  amount: BigNumber
  /** What went the other way. */
  other: { token: string; amount: BigNumber; price: BigNumber }
  priceBefore: BigNumber
  /** Right after it. */
  price: BigNumber
  /** In dollars. */
  value: BigNumber
}

type TokenPool = {
  address: string
  provider: SwapQuoteResult['info']
  /** By contract. */
  tokens: readonly string[]
  /** What lies in it, in dollars. */
  liquidity: BigNumber
}

/** What became of a token on the exchange, up to the newest block. The oldest comes first. */
export type TokenBook = {
  /** The present, also on a chain whose clock is ahead. */
  now: number
  trades: readonly TokenTrade[]
  /** In dollars, whenever it may have changed. Empty for what isn't traded. */
  prices: readonly { time: number; price: BigNumber }[]
  pools: readonly TokenPool[]
}

/** What was found by trying it, without anything getting into a block. */
export type TransferTrial = {
  /** Who gets some can pay it back. */
  isReturnable: boolean
  /** The part of a payment that doesn't arrive. Unknown where none gets through. */
  taken?: BigNumber
}

/** What an exchange knows of tokens, each by its contract; the empty one is the chain's coin. */
export type TokenMarket = {
  /** In the same order. */
  readBooks: (tokens: readonly string[]) => Promise<TokenBook[]>
  /** Who has the most comes first. Nobody knows all holders of a chain's coin. */
  listHolders: (token: string) => Promise<{ address: string; amount: BigNumber; isSimulated: boolean }[]>
  /** How many there are. Unknown for a chain's coin. */
  readSupply: (token: string) => Promise<BigNumber | undefined>
  /** Nothing where nobody has any. */
  tryTransfer: (token: string) => Promise<TransferTrial | undefined>
}
