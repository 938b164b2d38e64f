/*
 * Answers whether a spender may already take an amount of a token from its owner, by asking the
 * exchange, except for the chain's own coin, which needs no approval.
 */
import type { Call } from '../Service'
import { readAddress, refuse } from '../wallet/readInput'
import { openExchange, readDecimal, readToken } from './readInput'

export const fetchSwapAllowance: Call<'fetchSwapAllowance'> = async ({ input, chains }) => {
  const { served: chain, exchange } = await openExchange({ input, chains })
  const [token, owner, spender] = await Promise.all([
    readToken({ chain, value: input.tokenAddress }),
    readAddress({ chain, value: input.walletAddress }),
    readAddress({ chain, value: input.spenderAddress }),
  ])
  // Needed for coins as well, since it is given back as their allowance. Owner and spender are
  // insisted on only for tokens.
  const amount = readDecimal(input.amount) ?? refuse('The amount is missing')
  // Nobody needs leave to be sent coins.
  if (!token) return { isApproved: true, allowance: amount }
  return exchange.readAllowance({
    token,
    owner: owner ?? refuse('walletAddress must be an address'),
    spender: spender ?? refuse('spenderAddress must be an address'),
    amount,
  })
}
