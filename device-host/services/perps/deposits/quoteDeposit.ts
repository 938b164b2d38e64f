/*
 * Turns a wish to deposit some token into a transaction that swaps it for dollars and pays them to
 * the vault. The input is read as an ordinary sale, its receiver is checked and then replaced, and
 * the best quote is built into a call. Each way to fail ends in a refusal with its reason.
 */
import BigNumber from 'bignumber.js'
import { EProtocolOfExchange, ESwapQuoteKind } from '@shared/endpoints/serverEnums'
import type { Call } from '../../Service'
import { showIn } from '../../swap/fetchSwapQuotes'
import { openExchange, readWish } from '../../swap/readInput'
import { refuse } from '../../wallet/readInput'

/** A swap for dollars through the chain's own pools, which pay them out to where deposits are taken. */
export const quoteDeposit: Call<'fetchPerpDepositQuote'> = async (context) => {
  const { input, chains, currency } = context
  const { served, exchange } = await openExchange({ input, chains, field: 'fromNetworkId' })
  const { perpsVault } = await served.open()
  if (!perpsVault) return refuse('No perpetuals are traded there')
  const wish = await readWish({ ...context, input: { ...input, kind: ESwapQuoteKind.SELL }, chain: served })
  // Whoever signs is credited, so another receiver would get nothing.
  if (!wish.payer || wish.payer !== wish.receiver) return refuse('Only the payer’s own account can receive')

  // The vault becomes the receiver only after the check above, which needs the one the user named.
  const trade = { ...wish, to: perpsVault.dollar, receiver: perpsVault.address }
  const quotes = await exchange.quoteSwap(trade)
  // Amounts are compared as numbers, since as text 9 would come before 10.
  const [best] = quotes
    .filter(({ toAmount, errorMessage }) => toAmount && !errorMessage)
    .toSorted((a, b) => BigNumber(b.toAmount ?? 0).comparedTo(a.toAmount ?? 0) ?? 0)
  // When no quote is usable, the first one's own message tells why, if it has one.
  if (!best) return refuse(quotes[0]?.errorMessage ?? 'Nobody trades this token for dollars')
  const { tx, result } = await exchange.buildSwap({
    ...trade,
    provider: best.info.provider,
    offer: best.quoteResultCtx,
  })
  if (typeof tx !== 'object') return refuse('Nobody trades this token for dollars')
  return {
    tx: { ...tx, value: BigInt(tx.value).toString() },
    result: {
      ...showIn({ currency, quote: result }),
      allowanceResult: best.allowanceResult,
      protocol: EProtocolOfExchange.SWAP,
    },
  }
}
