/*
 * Quotes and builds the change between the coin and its wrapped token, which needs no market. The
 * quote comes first and settles the amounts; the build step reads the amount back from that quote
 * and turns it into a call to the token's contract.
 */
import { randomUUID } from 'node:crypto'
import { toQuantity } from 'ethers'
import { EProtocolOfExchange } from '@shared/endpoints/serverEnums'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { sayToTrader } from '../../../services/swap/sayToTrader'
import type { SwapWish } from '../../Exchange'
import { formatAmount } from '../../formatAmount'
import { describeRoute } from '../../describeRoute'
import type { Prices } from './findPrices'
import { toSwapToken } from './findToken'
import type { TradedTokens } from './findToken'
import { wrappedCoinInterface } from './interfaces'
import type { Provider } from './markets'
import { parseTokenAmount } from './parseTokenAmount'
import { places } from './places'
import { exchangeTokens } from './tokens'

/** The coin and its wrapped token are had for each other from the token's own contract, one for one. */
export const isWrap = ({ from, to }: Pick<SwapWish, 'from' | 'to'>): boolean =>
  [from, to].toSorted().join() === ['', places.wrappedCoin].join()

const provider: Provider = {
  provider: 'WrappedEther',
  providerName: 'Wrapped Ether',
  providerLogo: exchangeTokens.find(({ address }) => address === places.wrappedCoin)?.logoURI ?? '',
}

export const quoteWrap = ({
  wish: { kind, amount: text, payer, receiver = payer, locale },
  tokens: { from, to },
  prices,
}: {
  wish: SwapWish
  tokens: TradedTokens
  prices: Prices
}): SwapQuoteResult => {
  const quote = {
    info: provider,
    fromTokenInfo: toSwapToken({ token: from, prices }),
    toTokenInfo: toSwapToken({ token: to, prices }),
    protocol: EProtocolOfExchange.SWAP,
    kind,
    isWrapped: true,
    unSupportSlippage: true,
  }
  // The contract credits whoever calls it, so a wrap can't go to another receiver. The answer then
  // has a message and no amounts.
  if (receiver !== payer) return { ...quote, errorMessage: sayToTrader({ text: 'wrapReceiver', locale }) }
  // Parsing and formatting again brings the trader's text into one form. Both sides have 18
  // decimals, so one text serves for all three amounts, whichever side the kind fixes.
  const amount = formatAmount({ amount: parseTokenAmount({ text, decimals: 18 }), decimals: 18 })
  return {
    ...quote,
    fromAmount: amount,
    toAmount: amount,
    minToAmount: amount,
    quoteId: randomUUID(),
    fee: { percentageFee: 0 },
    routesData: describeRoute({ tokens: [from, to], provider }),
    callTarget: places.wrappedCoin,
  }
}

export const buildWrap = ({ wish, quote }: { wish: SwapWish; quote: SwapQuoteResult }): SwapBuildResult => {
  // Expects a quote that has amounts, not one with an error message.
  const amount = parseTokenAmount({ text: quote.fromAmount ?? '', decimals: 18 })
  // A named source is the wrapped token: the amount to withdraw goes into the data, and no coins
  // go along. Otherwise the coins are the value of the call: 2 becomes 2000000000000000000, sent
  // as 0x1bc16d674ec80000.
  const call = wish.from
    ? { data: wrappedCoinInterface.encodeFunctionData('withdraw', [amount]), value: '0x0' }
    : { data: wrappedCoinInterface.encodeFunctionData('deposit'), value: toQuantity(amount) }
  return { result: quote, tx: { to: places.wrappedCoin, ...call } }
}
