/*
 * Turns a wish for a limit order into a quote, with the message that the user is to sign. Tokens,
 * reserves, the allowance and what open orders still take are read together. The amounts then
 * follow from the user's price or, without one, from the best offer of the pools. A wish that
 * can't be served comes back as a quote with an `errorMessage`, while a price or an amount that
 * can't be read throws a `ServerError`.
 */
import { randomBytes } from 'node:crypto'
import BigNumber from 'bignumber.js'
import { hexlify } from 'ethers'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/endpoints/serverEnums'
import type { SwapOrderMessage } from '@shared/types/swapSignedOrder'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { ServerError } from '../../../../services/ServerError'
import { sayToTrader } from '../../../../services/swap/sayToTrader'
import type { OrderWish } from '../../../Exchange'
import { formatAmount } from '../../../formatAmount'
import type { EvmNetwork } from '../../createEvmNetwork'
import { describeRoute } from '../../../describeRoute'
import { findPrices } from '../findPrices'
import { findToken, toSwapToken } from '../findToken'
import type { TradedTokens } from '../findToken'
import { makeOffer } from '../makeOffer'
import { markets, orderProvider } from '../markets'
import { parseTokenAmount } from '../parseTokenAmount'
import { places } from '../places'
import { mustReset, readAllowance } from '../readAllowance'
import { readReserves } from '../readReserves'
import type { Reserves } from '../readReserves'
import { coinInOrders, createDomain, latestTime } from './orderForm'

/**
 * Both in the smallest unit of their own token, so the two can't be compared without the decimals.
 */
type Amounts = { sold: bigint; bought: bigint }

const refuse = (message: string): never => {
  throw new ServerError({ code: 400, message })
}

/** At the user's price. Rounding never makes it worse for them. */
const countAtPrice = ({
  wish: { kind, amount },
  price,
  tokens: { from, to },
}: {
  wish: OrderWish
  price: string
  tokens: TradedTokens
}): Amounts => {
  // The price counts whole tokens, the rate smallest units. At a price of 2000 from 18 to 6
  // decimals, the rate is 0.000000002, and 10^18 sold asks for 2 * 10^9, which is 2000 whole
  // tokens.
  const rate = new BigNumber(price).shiftedBy(to.decimals - from.decimals)
  // Text that is no number becomes NaN and is refused here too. A rate of 0 would make the
  // division below infinite, which `BigInt` can't take.
  if (!rate.isFinite() || rate.lte(0)) refuse('The price must be above 0')
  const toWhole = (value: BigNumber, rounding: BigNumber.RoundingMode) => BigInt(value.toFixed(0, rounding))
  if (kind === ESwapQuoteKind.BUY) {
    const bought = parseTokenAmount({ text: amount, decimals: to.decimals })
    // A division keeps only DECIMAL_PLACES digits and rounds the last one. With 100 of them that
    // rounding stays far away from the whole digits, and the clone leaves the library's shared
    // settings alone.
    const Exact = BigNumber.clone({ DECIMAL_PLACES: 100 })
    // The user pays the fraction less: 10 bought at a rate of 3 costs 3, not 3.33. This can end at
    // 0, which `quoteOrder` answers as too small.
    return { bought, sold: toWhole(new Exact(bought.toString()).div(rate), BigNumber.ROUND_DOWN) }
  }
  const sold = parseTokenAmount({ text: amount, decimals: from.decimals })
  // Here the user receives the fraction more: 3 sold at a rate of 0.5 asks for 2, not 1.5.
  return { sold, bought: toWhole(rate.times(sold.toString()), BigNumber.ROUND_UP) }
}

/** Without a price, the order asks for what the best pools give now. */
const countAtMarket = ({
  wish,
  reserves,
  tokens,
}: {
  wish: OrderWish
  reserves: Reserves
  tokens: TradedTokens
}): Amounts | { refusal: string } => {
  const offers = markets.map((market) => makeOffer({ market, reserves, wish, tokens }))
  // Markets that refuse are left out, and only when none remains is the whole wish refused.
  const [first, ...others] = offers.flatMap((offer) => ('refusal' in offer ? [] : [offer]))
  if (!first) {
    const [from, to] = [tokens.from.symbol, tokens.to.symbol]
    return { refusal: sayToTrader({ text: 'nobodyTrades', from, to, locale: wish.locale }) }
  }
  // Compares received per paid by multiplying crosswise, since dividing bigints would drop the
  // fraction. 210 for 110 loses to 200 for 100, as 21000 is less than 22000. On a tie the earlier
  // market stays.
  const best = others.reduce(
    (one, other) => (other.received * one.paid > one.received * other.paid ? other : one),
    first,
  )
  // The order asks for the full `received`, not for the offer's lower bound `least`.
  return { sold: best.paid, bought: best.received }
}

/** An order for the user to sign. */
export const quoteOrder = async ({
  network,
  wish,
  readPromised,
}: {
  network: EvmNetwork
  wish: OrderWish
  /** What open orders of the same owner still take. */
  readPromised: (of: { owner: string; token: string }) => Promise<bigint>
}): Promise<SwapQuoteResult> => {
  const { node } = network
  const { from: token, payer: owner, receiver = owner, locale } = wish
  // Without a payer, or when the chain's coin is paid, there is no allowance to read: `allowance`
  // stays undefined and `promised` falls back to 0.
  const [from, to, reserves, allowance, promised = 0n] = await Promise.all([
    findToken({ network, contract: token }),
    findToken({ network, contract: wish.to }),
    readReserves({ node }),
    token && owner ? readAllowance({ node, token, owner, spender: places.relayer }) : undefined,
    token && owner ? readPromised({ owner, token }) : undefined,
  ])
  const tokens = { from, to }
  const prices = findPrices(reserves)
  const quote: SwapQuoteResult = {
    info: orderProvider,
    fromTokenInfo: toSwapToken({ token: from, prices }),
    toTokenInfo: toSwapToken({ token: to, prices }),
    protocol: EProtocolOfExchange.LIMIT,
    kind: wish.kind,
    unSupportSlippage: true,
  }
  // The chain's coin has no contract that could grant the relayer an allowance, so it can be
  // bought by an order but not sold. Below this line `token` is a real address.
  if (!token) {
    return { ...quote, errorMessage: sayToTrader({ text: 'coinOrder', from: from.symbol, locale }) }
  }
  const amounts = wish.price
    ? countAtPrice({ wish, price: wish.price, tokens })
    : countAtMarket({ wish, reserves, tokens })
  if ('refusal' in amounts) return { ...quote, errorMessage: amounts.refusal }
  const { sold, bought } = amounts
  // An order with a 0 on either side would have no price, and `readOrder` would refuse it.
  if (sold === 0n || bought === 0n) {
    return { ...quote, errorMessage: sayToTrader({ text: 'tooSmall', locale }) }
  }

  const fromAmount = formatAmount({ amount: sold, decimals: from.decimals })
  const toAmount = formatAmount({ amount: bought, decimals: to.decimals })
  // All orders share one approval, and a new one takes the place of the old.
  const needed = sold + promised
  // It also tells apart two orders that are the same in all else.
  const quoteId = hexlify(randomBytes(32))
  // With neither a receiver nor a payer there is nothing to sign, but the quote still shows its
  // amounts. The fixed fields hold the values that `readOrder` demands, and `validTo` is capped at
  // the latest time it accepts.
  const message: SwapOrderMessage | undefined =
    receiver === undefined
      ? undefined
      : {
          sellToken: token,
          buyToken: wish.to || coinInOrders,
          receiver,
          sellAmount: sold.toString(),
          buyAmount: bought.toString(),
          validTo: Math.min(Math.floor(Date.now() / 1000) + wish.lifetime, latestTime),
          appData: quoteId,
          feeAmount: '0',
          kind: wish.kind === ESwapQuoteKind.BUY ? 'buy' : 'sell',
          partiallyFillable: wish.isPartial,
          sellTokenBalance: 'erc20',
          buyTokenBalance: 'erc20',
        }
  // `minToAmount` equals `toAmount` because an order is filled at its price or better. The
  // approval covers the open orders as well: with 60 promised, 50 sold and an allowance of 100, it
  // asks for 110.
  return {
    ...quote,
    fromAmount,
    toAmount,
    minToAmount: toAmount,
    quoteId,
    fee: { percentageFee: 0 },
    networkCostBuyAmount: '0',
    routesData: describeRoute({ tokens: [from, to], provider: orderProvider }),
    callTarget: places.settlement,
    swapShouldSignedData: message && { domain: createDomain(network.chainId), message },
    ...(allowance !== undefined &&
      allowance < needed && {
        allowanceResult: {
          allowanceTarget: places.relayer,
          amount: formatAmount({ amount: needed, decimals: from.decimals }),
          shouldResetApprove: mustReset({ token, allowance }),
        },
      }),
  }
}
