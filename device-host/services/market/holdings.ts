/*
 * Tells who holds a token, and how much of it one account has. Both calls price the amounts with
 * the last price of the token's book, turned into the asked currency, so their figures agree.
 * Without a price the value is an empty string rather than 0.
 */
import type { Call } from '../Service'
import { readAccount } from '../wallet/readInput'
import { readPlace } from './readPlace'

/** More than anybody scrolls through. */
const mostHolders = 100

export const fetchMarketTokenHolders: Call<'fetchMarketTokenHolders'> = async (context) => {
  const { exchange, token, dollar } = await readPlace(context)
  const [holders, [book]] = await Promise.all([
    exchange.market.listHolders(token),
    exchange.market.readBooks([token]),
  ])
  const price = book?.prices.at(-1)?.price.times(dollar)
  // The cut takes the first ones as `listHolders` orders them; nothing is sorted here.
  const list = holders.slice(0, mostHolders).map(({ address, amount, isSimulated }) => ({
    accountAddress: address,
    amount: amount.toFixed(),
    isSimulated,
    fiatValue: price ? amount.times(price).toFixed() : '',
  }))
  return { list }
}

/** What an account has of the token, if anything. */
export const fetchMarketAccountPortfolio: Call<'fetchMarketAccountPortfolio'> = async (context) => {
  const { served, exchange, token, dollar } = await readPlace(context)
  const account = await readAccount({ chain: served, input: context.input })
  const chain = await served.open()
  const [[found], [book]] = await Promise.all([
    chain.readTokens({ contracts: [token], account }),
    exchange.market.readBooks([token]),
  ])
  // A token that the chain does not return counts as a balance of 0, which gives an empty list
  // below instead of a row with nothing in it.
  const amount = found?.balanceParsed ?? '0'
  const price = book?.prices.at(-1)?.price.times(dollar)
  if (amount === '0') return { list: [] }
  return { list: [{ tokenAddress: token, amount, totalPrice: price?.times(amount).toFixed() ?? '' }] }
}
