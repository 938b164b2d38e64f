import type BigNumber from 'bignumber.js'
import type { ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapAllowance } from '@shared/types/swapRequests'
import type { TokenMarket } from './TokenMarket'

/** What somebody wants to have swapped. Tokens go by contract, the empty one is the chain's coin. */
export type SwapWish = {
  from: string
  to: string
  /** Which of the two amounts is given. */
  kind: ESwapQuoteKind
  /** In tokens. */
  amount: string
  payer?: string
  /** By default the payer. */
  receiver?: string
  /** Percent that the price may get worse meanwhile. */
  slippage: number
  /** Of the user's language, for the reasons why there is no offer. */
  locale?: string
  /** By which amounts in them are written. */
  figureLocale?: string
}

/** An order that waits for its price. */
export type OrderWish = SwapWish & {
  /** Received tokens for one that is paid. By default what is had now. */
  price?: string
  /** Seconds until it runs out. */
  lifetime: number
  /** It may be filled bit by bit. */
  isPartial: boolean
}

/** An exchange that stands on a chain. Prices are in dollars. */
export type Exchange = {
  /** What it deals in, by contract, the chain's coin first. */
  tokens: readonly string[]
  providers: readonly SwapQuoteResult['info'][]
  /** For swaps without a choice: its name, and the contract that carries them out. */
  fastest: { provider: string; router: string }
  readPrices: () => Promise<ReadonlyMap<string, BigNumber>>
  /** Receipts for tokens that were lent, and what each is worth as much as. */
  receipts: ReadonlyMap<string, string>
  /** Its past, and what else one wants to know before buying. */
  market: TokenMarket
  /** An offer of each provider, or why it has none. */
  quoteSwap: (wish: SwapWish) => Promise<SwapQuoteResult[]>
  /** The call that carries out what was offered. It refuses when the price has got worse than agreed. */
  buildSwap: (
    wish: SwapWish & {
      provider: string
      /** What the wallet sent back of the offer. */
      offer: unknown
    },
  ) => Promise<SwapBuildResult>
  /** An order for the user to sign, or why there can be none. */
  quoteOrder: (wish: OrderWish) => Promise<SwapQuoteResult>
  /** Gives its id. The same order is placed once, however often it comes. */
  placeOrder: (params: { order: unknown; owner: string; signature: string }) => Promise<string>
  /** All of them or none, and only for who signed the orders. */
  cancelOrders: (params: { orderIds: string[]; owner: string; signature: string }) => Promise<void>
  /** The newest first. */
  listOrders: (owners: string[]) => Promise<SwapLimitOrder[]>
  readAllowance: (params: {
    token: string
    owner: string
    spender: string
    amount: string
  }) => Promise<SwapAllowance>
  stop: () => Promise<void>
}
