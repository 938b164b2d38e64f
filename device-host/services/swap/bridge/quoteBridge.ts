/*
 * Works out what the bridge gives for a request, without storing or moving anything. The two
 * chains and the rate are found first, then the amounts are counted from them, and the quote is
 * put together last. The order builder goes through the same steps again, so what it stores as
 * deposit and payout follows the same arithmetic as the quote. A request that can't be understood
 * is refused, while one that is merely not served comes back as a quote with an error message.
 */
import BigNumber from 'bignumber.js'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/endpoints/serverEnums'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { describeRoute } from '../../../chains/describeRoute'
import type { ServedChain } from '../../../chains/gatherChains'
import type { CallContext } from '../../Service'
import { findChain, refuse } from '../../wallet/readInput'
import { describeTokens } from '../describeTokens'
import { readDecimal, readToken } from '../readInput'
import { sayToTrader } from '../sayToTrader'
import { bridgeProvider, findBridge, leastAmount } from './settings'

/** Both ends of what a request asks for. */
export const findEnds = async ({
  input,
  chains,
  locale,
}: Pick<CallContext, 'input' | 'chains' | 'locale'>) => {
  const from = findChain({ input: { networkId: input.fromNetworkId }, chains })
  const to = findChain({ input: { networkId: input.toNetworkId }, chains })
  const bridge = findBridge(from.network.id)
  // A chain where no bridge begins gives undefined here and is refused as well, so the bridge is
  // known to exist below.
  if (bridge?.toNetworkId !== to.network.id) {
    const names = { from: from.network.name, to: to.network.name }
    return refuse(sayToTrader({ text: 'noBridge', ...names, locale }))
  }
  const [fromToken, toToken] = await Promise.all([
    readToken({ chain: from, value: input.fromTokenAddress }),
    readToken({ chain: to, value: input.toTokenAddress }),
  ])
  // The rate is counted in coins of the receiving chain for one of the paying chain.
  return { from, to, rate: bridge.rate, areCoins: !fromToken && !toToken, fromToken, toToken }
}

const readAmount = ({ value, served: { network } }: { value: unknown; served: ServedChain }): BigNumber => {
  const amount = new BigNumber(readDecimal(value) ?? refuse('The amount is missing'))
  // More decimal places than the chain has can't be paid: with 9 decimals, 0.0000000001 is
  // refused. Zero passes here and is stopped by the least amount in the quote.
  const isAmount = amount.isFinite() && amount.gte(0) && (amount.decimalPlaces() ?? 0) <= network.decimals
  return isAmount ? amount : refuse(`"${String(value)}" is no amount of ${network.symbol}`)
}

/** Whoever names what they want to receive pays as much as that takes, and never gets less. */
export const countAmounts = async ({
  input,
  ends: { from, to, rate },
}: {
  input: Record<string, unknown>
  ends: Awaited<ReturnType<typeof findEnds>>
}): Promise<{ paid: BigNumber; received: BigNumber }> => {
  // Buying 0.25 at a rate of 0.05 costs 5. A division that doesn't come out even is rounded up to
  // the paying chain's smallest unit.
  const paid =
    input.kind === ESwapQuoteKind.BUY
      ? readAmount({ value: input.toTokenAmount, served: to })
          .div(rate)
          .dp(from.network.decimals, BigNumber.ROUND_UP)
      : readAmount({ value: input.fromTokenAmount, served: from })
  // Counted from the rounded payment, also for a purchase, so it may come out slightly above what
  // was asked for. Rounding down keeps it within the rate.
  return { paid, received: paid.times(rate).dp(to.network.decimals, BigNumber.ROUND_DOWN) }
}

export const quoteBridge = async (context: CallContext): Promise<SwapQuoteResult> => {
  const { input, chains, currency, locale, figureLocale } = context
  const ends = await findEnds(context)
  const { from, to } = ends
  const [[fromTokenInfo], [toTokenInfo]] = await Promise.all([
    describeTokens({ served: from, chains, contracts: [ends.fromToken], currency }),
    describeTokens({ served: to, chains, contracts: [ends.toToken], currency }),
  ])
  if (!fromTokenInfo || !toTokenInfo) return refuse('There is no such token')
  const quote: SwapQuoteResult = {
    info: bridgeProvider,
    fromTokenInfo,
    toTokenInfo,
    protocol: EProtocolOfExchange.SWAP,
    kind: input.kind === ESwapQuoteKind.BUY ? ESwapQuoteKind.BUY : ESwapQuoteKind.SELL,
    unSupportSlippage: true,
  }
  const symbols = { from: from.network.symbol, to: to.network.symbol, locale, figureLocale }
  // Comes before the amounts are read, so tokens get this message whatever amount was given.
  if (!ends.areCoins) {
    return { ...quote, errorMessage: sayToTrader({ text: 'bridgeTokens', ...symbols }) }
  }
  const { paid, received } = await countAmounts({ input, ends })
  // What counts is the receiving side: selling 0.001 at a rate of 0.05 brings 0.00005, which is
  // too little, while exactly 0.001 received is enough.
  if (received.lt(leastAmount)) {
    return { ...quote, errorMessage: sayToTrader({ text: 'bridgeLeast', amount: leastAmount, ...symbols }) }
  }
  return {
    ...quote,
    fromAmount: paid.toFixed(),
    toAmount: received.toFixed(),
    minToAmount: received.toFixed(),
    fee: { percentageFee: 0 },
    routesData: describeRoute({ tokens: [fromTokenInfo, toTokenInfo], provider: bridgeProvider }),
  }
}
