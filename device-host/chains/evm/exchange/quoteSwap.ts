/*
 * Quotes a swap at each market side by side. Tokens, reserves and allowances are read together,
 * then `makeOffer` counts an offer per market and `describeQuote` puts it, or the reason for its
 * refusal, into the form of a quote. One market's refusal leaves the quotes of the others as they
 * are. A wish that `isWrap` recognises gets a single quote from `quoteWrap` instead.
 */
import { randomUUID } from 'node:crypto'
import { EProtocolOfExchange } from '@shared/endpoints/serverEnums'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type { SwapWish } from '../../Exchange'
import { formatAmount } from '../../formatAmount'
import type { EvmNetwork } from '../createEvmNetwork'
import { describeRoute } from '../../describeRoute'
import { findPrices } from './findPrices'
import type { Prices } from './findPrices'
import { findToken, toSwapToken } from './findToken'
import type { TradedTokens } from './findToken'
import { makeOffer } from './makeOffer'
import type { Offer } from './makeOffer'
import { markets } from './markets'
import type { Market } from './markets'
import { mustReset, readAllowance } from './readAllowance'
import { readReserves } from './readReserves'
import { exchangeTokens } from './tokens'
import { isWrap, quoteWrap } from './wrap'

/**
 * The part of a quote that exists only with an offer. `describeQuote` spreads it over the fields
 * that a refusal has too.
 */
const describeTrade = ({
  market,
  offer: { hops, paid, received, least },
  tokens: { from, to },
}: {
  market: Market
  offer: Offer
  tokens: TradedTokens
}) => {
  // The tokens passed on the way: the target of each hop but the last, which is `to` itself. A
  // route of two hops gives one token, a direct one gives none.
  const between = hops
    .slice(0, -1)
    .flatMap((hop) => exchangeTokens.filter(({ address }) => address === hop.to))
  const fromAmount = formatAmount({ amount: paid, decimals: from.decimals })
  const minToAmount = formatAmount({ amount: least, decimals: to.decimals })
  return {
    fromAmount,
    toAmount: formatAmount({ amount: received, decimals: to.decimals }),
    minToAmount,
    quoteId: randomUUID(),
    quoteResultCtx: { fromAmount, minToAmount },
    // The wallet's own fee. What the pools keep is in their price.
    fee: { percentageFee: 0 },
    routesData: describeRoute({ tokens: [from, ...between, to], provider: market.info }),
    autoSuggestedSlippage: 0.5,
    callTarget: market.router,
  }
}

/** The provider's answer, with its offer or with the reason why it has none. */
export const describeQuote = ({
  market,
  offer,
  wish: { kind },
  tokens,
  prices,
}: {
  market: Market
  offer: ReturnType<typeof makeOffer>
  wish: Pick<SwapWish, 'kind'>
  tokens: TradedTokens
  prices: Prices
}): SwapQuoteResult => ({
  info: market.info,
  fromTokenInfo: toSwapToken({ token: tokens.from, prices }),
  toTokenInfo: toSwapToken({ token: tokens.to, prices }),
  protocol: EProtocolOfExchange.SWAP,
  kind,
  ...('refusal' in offer ? { errorMessage: offer.refusal } : describeTrade({ market, offer, tokens })),
})

/**
 * Gives one quote per market, in the order of `markets`, or just one for a wrap.
 */
export const quoteSwap = async ({
  network,
  wish,
}: {
  network: EvmNetwork
  wish: SwapWish
}): Promise<SwapQuoteResult[]> => {
  const { node } = network
  const { from: token, payer: owner } = wish
  // The allowances keep the order of `markets`, as they are matched by index below. An entry is
  // undefined when the chain's coin is paid or no payer is known.
  const [from, to, reserves, allowances] = await Promise.all([
    findToken({ network, contract: token }),
    findToken({ network, contract: wish.to }),
    readReserves({ node }),
    Promise.all(
      markets.map(({ router }) =>
        token && owner ? readAllowance({ node, token, owner, spender: router }) : undefined,
      ),
    ),
  ])
  const tokens = { from, to }
  const prices = findPrices(reserves)
  if (isWrap(wish)) return [quoteWrap({ wish, tokens, prices })]
  return markets.map((market, index) => {
    const offer = makeOffer({ market, reserves, wish, tokens })
    const quote = describeQuote({ market, offer, wish, tokens, prices })
    const allowance = allowances[index]
    // An allowance of 0 isn't undefined, so it goes on to ask for an approval, while one that just
    // equals the paid amount is enough.
    if ('refusal' in offer || allowance === undefined || allowance >= offer.paid) return quote
    // An approval replaces the old one, so the full amount is asked for: with 100 to pay and 40
    // allowed, it is 100 and not 60. Open orders don't count here, since they are paid through the
    // relayer and not through this router.
    return {
      ...quote,
      allowanceResult: {
        allowanceTarget: market.router,
        amount: formatAmount({ amount: offer.paid, decimals: from.decimals }),
        shouldResetApprove: mustReset({ token, allowance }),
      },
    }
  })
}
