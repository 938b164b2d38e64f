/*
 * Turns a trader's wish into an unsent transaction, along with the quote it carries out. Tokens,
 * reserves, the latest block and the payer's balance are read at once, then the work splits: a
 * wrap goes straight to buildWrap, while a swap gets a fresh offer from its market, which becomes
 * a call to that market's router. Both ways pass the same check of quote and balance first. A
 * refusal on the way is thrown as a ServerError with code 400.
 */
import { toQuantity } from 'ethers'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { isRecord } from '../../../readFields'
import { ServerError } from '../../../services/ServerError'
import { sayToTrader } from '../../../services/swap/sayToTrader'
import type { SwapWish } from '../../Exchange'
import { formatAmount } from '../../formatAmount'
import type { EvmNetwork } from '../createEvmNetwork'
import { findPrices } from './findPrices'
import { findToken } from './findToken'
import { routerInterface } from './interfaces'
import { makeOffer } from './makeOffer'
import type { Offer } from './makeOffer'
import { markets } from './markets'
import { parseTokenAmount } from './parseTokenAmount'
import { describeQuote } from './quoteSwap'
import { readBalance } from './readBalance'
import { readReserves } from './readReserves'
import { buildWrap, isWrap, quoteWrap } from './wrap'

/** Seconds in which it has to get into a block. */
const patience = 20 * 60

/**
 * Typed as never because it throws, so it can stand after ?? and leave the value before it without
 * undefined.
 */
const refuse = (message: string): never => {
  throw new ServerError({ code: 400, message })
}

const encodeCall = ({
  wish: { from, to },
  receiver,
  offer: { hops, paid },
  least,
  deadline,
}: {
  wish: SwapWish
  receiver: string
  offer: Offer
  least: bigint
  deadline: number
}) => {
  // Hops A to B and B to C give the path [A, B, C]. Only the first hop's from is read, so the hops
  // must follow on from each other.
  const path = [hops[0]?.from, ...hops.map((hop) => hop.to)]
  const ending = [least, path, receiver, deadline]
  // When the chain's own coin is paid, the amount travels as the transaction's value and the
  // router function takes no amount argument. The other two functions take it first, ahead of the
  // same ending.
  if (!from) {
    return {
      data: routerInterface.encodeFunctionData('swapExactETHForTokens', ending),
      value: toQuantity(paid),
    }
  }
  const name = to ? 'swapExactTokensForTokens' : 'swapExactTokensForETH'
  return { data: routerInterface.encodeFunctionData(name, [paid, ...ending]), value: '0x0' }
}

/** What the wallet reviewed: the least amount goes into the call as it was shown. */
const readReviewed = ({ offer, fromAmount }: { offer: unknown; fromAmount?: string }) =>
  isRecord(offer) && offer.fromAmount === fromAmount && typeof offer.minToAmount === 'string'
    ? offer.minToAmount
    : undefined

export const buildSwap = async ({
  network,
  wish,
}: {
  network: EvmNetwork
  wish: SwapWish & { provider: string; offer: unknown }
}): Promise<SwapBuildResult> => {
  const { node } = network
  const { locale, figureLocale } = wish
  const payer = wish.payer ?? refuse('userAddress must be an address')
  const [from, to, reserves, block, balance] = await Promise.all([
    findToken({ network, contract: wish.from }),
    findToken({ network, contract: wish.to }),
    readReserves({ node }),
    node.getBlock('latest'),
    readBalance({ node, token: wish.from, owner: payer }),
  ])
  const tokens = { from, to }
  const prices = findPrices(reserves)
  const check = (quote: SwapQuoteResult): SwapQuoteResult => {
    if (quote.errorMessage) refuse(quote.errorMessage)
    const paid = parseTokenAmount({ text: quote.fromAmount ?? '', decimals: from.decimals })
    if (balance < paid) {
      const { fromAmount: amount } = quote
      refuse(sayToTrader({ text: 'tooLittle', amount, from: from.symbol, locale, figureLocale }))
    }
    return quote
  }
  if (isWrap(wish)) return buildWrap({ wish, quote: check(quoteWrap({ wish, tokens, prices })) })

  const market =
    markets.find(({ info }) => info.provider === wish.provider) ??
    refuse(`There is no provider ${wish.provider}`)
  const offer = makeOffer({ market, reserves, wish, tokens })
  const quote = check(describeQuote({ market, offer, wish, tokens, prices }))
  if ('refusal' in offer) return refuse(offer.refusal)
  const reviewed = readReviewed({ offer: wish.offer, fromAmount: quote.fromAmount })
  // The reviewed least counts only if it was shown for the same fromAmount text; otherwise the
  // fresh offer sets it. With 99 reviewed and 98 to be received now, the build is refused rather
  // than the limit lowered.
  const least = reviewed ? parseTokenAmount({ text: reviewed, decimals: to.decimals }) : offer.least
  if (offer.received < least) {
    refuse(sayToTrader({ text: 'priceMoved', provider: market.info.providerName, locale }))
  }
  // The router compares the deadline with the block's time, which can run ahead of this machine's
  // clock. With a block at 5000 and a clock at 3000 it is 6200; counted from the clock it would be
  // 4200, already past.
  const deadline = Math.max(block?.timestamp ?? 0, Math.floor(Date.now() / 1000)) + patience
  const result = { ...quote, minToAmount: formatAmount({ amount: least, decimals: to.decimals }) }
  const call = encodeCall({ wish, receiver: wish.receiver ?? payer, offer, least, deadline })
  return { result, tx: { to: market.router, ...call } }
}
