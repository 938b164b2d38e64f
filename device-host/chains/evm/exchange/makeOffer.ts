/*
 * Works out what one market gives for a swap at the reserves handed in, without asking the node.
 * It finds the route, settles what is paid and counts from that what is received; a step that
 * fails ends in a refusal worded for the trader's locale.
 */
import { ESwapQuoteKind } from '@shared/endpoints/serverEnums'
import { sayToTrader } from '../../../services/swap/sayToTrader'
import type { SwapWish } from '../../Exchange'
import type { TradedTokens } from './findToken'
import type { Market } from './markets'
import { parseTokenAmount } from './parseTokenAmount'
import { places } from './places'
import type { Reserves } from './readReserves'
import { countPaid, countReceived, findHops } from './routes'
import type { Hop } from './routes'

export type Offer = { hops: Hop[]; paid: bigint; received: bigint; least: bigint }

/** Pools know the coin as its wrapped token. */
const inPools = (contract: string) => contract || places.wrappedCoin

/** Percent with up to six decimals. */
const lessSlippage = ({ amount, slippage }: { amount: bigint; slippage: number }): bigint => {
  // Counts in millionths of a percent to stay in whole numbers. A slippage of 0.5 makes part
  // 500,000, so 1,000,000 units leave 995,000. Values outside 0 to 100 are clamped, and 100 leaves
  // a least amount of 0.
  const part = BigInt(Math.round(Math.min(Math.max(slippage, 0), 100) * 1e6))
  return (amount * (100_000_000n - part)) / 100_000_000n
}

/** What the provider's pools give now, or why they give nothing. */
export const makeOffer = ({
  market,
  reserves,
  wish: { kind, amount, slippage, locale },
  tokens: { from, to },
}: {
  market: Market
  reserves: Reserves
  wish: Pick<SwapWish, 'kind' | 'amount' | 'slippage' | 'locale'>
  tokens: TradedTokens
}): Offer | { refusal: string } => {
  const parties = { provider: market.info.providerName, from: from.symbol, to: to.symbol, locale }
  const hops = findHops({ market, from: inPools(from.address), to: inPools(to.address) })
  if (!hops) return { refusal: sayToTrader({ text: 'notTraded', ...parties }) }
  const given = parseTokenAmount({
    text: amount,
    decimals: (kind === ESwapQuoteKind.BUY ? to : from).decimals,
  })
  // A wish to buy names what is to be received, so the payment is counted backwards. Counting
  // forwards again then gives what that payment really brings.
  const paid = kind === ESwapQuoteKind.BUY ? countPaid({ hops, reserves, amount: given }) : given
  if (paid === undefined) return { refusal: sayToTrader({ text: 'tooMuch', ...parties }) }
  const received = countReceived({ hops, reserves, amount: paid })
  if (received === 0n) return { refusal: sayToTrader({ text: 'tooSmall', locale }) }
  return { hops, paid, received, least: lessSlippage({ amount: received, slippage }) }
}
