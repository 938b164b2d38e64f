import { dollarIn } from '../currencies'
import type { CallContext } from '../Service'
import { openExchange, readToken } from '../swap/readInput'

/** The token that a call is about, and the exchange that trades it. */
export const readPlace = async ({ input, chains, currency }: CallContext) => {
  const { served, exchange } = await openExchange({ input, chains })
  const token = await readToken({ chain: served, value: input.tokenAddress })
  return { served, exchange, token, dollar: dollarIn(currency) }
}
