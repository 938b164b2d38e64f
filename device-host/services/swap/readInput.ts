/*
 * Turns the loose fields of a swap request into an opened exchange and a typed wish. openExchange
 * finds the network and opens its exchange; readWish writes the addresses as the chain does, then
 * settles side, amount and slippage. Input that can't be used ends in refuse, which throws, so a
 * caller gets a whole result or an error.
 */
import { ESwapQuoteKind } from '@shared/endpoints/serverEnums'
import type { SwapWish } from '../../chains/Exchange'
import type { Exchange } from '../../chains/Exchange'
import type { ServedChain } from '../../chains/gatherChains'
import type { CallContext } from '../Service'
import { readAddress, refuse } from '../wallet/readInput'
import type { Reader } from '../writeFigure'

type Input = Record<string, unknown>

/** The exchange of the network that `networkId` or another field names. */
export const openExchange = async ({
  input,
  chains,
  field = 'networkId',
}: Pick<CallContext, 'input' | 'chains'> & { field?: string }): Promise<{
  served: ServedChain
  exchange: Exchange
}> => {
  const served = chains.find(({ network }) => network.id === input[field])
  // An unknown network and a chain without an exchange both come out undefined here, so one
  // refusal covers them.
  const exchange = await (await served?.open())?.openExchange?.()
  if (!served || !exchange) return refuse(`Nothing can be swapped on ${String(input[field])}`)
  return { served, exchange }
}

/** A token's contract as the chain writes it; empty for the chain's coin. */
export const readToken = async ({
  chain,
  value,
}: {
  chain: ServedChain
  value: unknown
}): Promise<string> => {
  if (value === '' || value === undefined) return ''
  return (await readAddress({ chain, value })) ?? refuse(`${String(value)} is no token's address`)
}

/** Numbers come as texts in a query, and as either in a body. */
export const readDecimal = (value: unknown): string | undefined =>
  value === undefined || value === '' ? undefined : String(value)

export const readWish = async ({
  input,
  chain,
  locale,
  figureLocale,
}: Reader & { input: Input; chain: ServedChain }): Promise<SwapWish> => {
  const [from, to, payer, receiver] = await Promise.all([
    readToken({ chain, value: input.fromTokenAddress }),
    readToken({ chain, value: input.toTokenAddress }),
    readAddress({ chain, value: input.userAddress }),
    readAddress({ chain, value: input.receivingAddress }),
  ])
  // readAddress gives undefined for a missing address and for a malformed one alike; only the
  // malformed one is refused. A payer that can't be read stays undefined.
  if (input.receivingAddress && !receiver) refuse('receivingAddress must be an address')
  const kind = input.kind === ESwapQuoteKind.BUY ? ESwapQuoteKind.BUY : ESwapQuoteKind.SELL
  // The amount is that of the side the user fixed: what is received for BUY, what is paid for
  // SELL.
  const amount = kind === ESwapQuoteKind.BUY ? input.toTokenAmount : input.fromTokenAmount
  const slippage = Number(input.slippagePercentage ?? defaultSlippage)
  if (Number.isNaN(slippage)) refuse('slippagePercentage must be a number')
  return {
    from,
    to,
    kind,
    amount: readDecimal(amount) ?? refuse('The amount is missing'),
    payer,
    receiver,
    locale,
    figureLocale,
    slippage: String(input.autoSlippage) === 'true' ? defaultSlippage : slippage,
  }
}

/**
 * Read only when readWish runs, so it may stand below it.
 */
const defaultSlippage = 0.5
