import type { Call } from '../Service'
import { readPlace } from './readPlace'

export const fetchMarketTokenTransactions: Call<'fetchMarketTokenTransactions'> = async (context) => {
  const { served, exchange, token, dollar } = await readPlace(context)
  const [book] = await exchange.market.readBooks([token])
  const newestFirst = (book?.trades ?? []).toReversed()
  const { cursor, limit } = context.input
  const start = cursor ? newestFirst.findIndex(({ id }) => id === cursor) + 1 : 0
  // What it ended with was taken back with its block: nobody knows what came before.
  if (cursor && start === 0) return { list: [], next: '' }
  const page = newestFirst.slice(start, start + (Number(limit) || 50))

  const contracts = [...new Set([token, ...page.map(({ other }) => other.token)])]
  const known = await (await served.open()).readTokens({ contracts })
  const symbolOf = (contract: string) =>
    known.find(({ info }) => info.address === contract)?.info.symbol ?? ''
  return {
    list: page.map(({ id, txId, isBuy, trader, time, amount, price, other, value }) => {
      const own = {
        address: token,
        symbol: symbolOf(token),
        amount: amount.toFixed(),
        price: price.times(dollar).toFixed(),
      }
      const counterpart = {
        address: other.token,
        symbol: symbolOf(other.token),
        amount: other.amount.toFixed(),
        price: other.price.times(dollar).toFixed(),
      }
      return {
        id,
        hash: txId,
        type: isBuy ? 'buy' : 'sell',
        owner: trader,
        from: isBuy ? counterpart : own,
        to: isBuy ? own : counterpart,
        timestamp: time * 1000,
        volumeUSD: value.toFixed(),
      }
    }),
    next: start + page.length < newestFirst.length ? (page.at(-1)?.id ?? '') : '',
  }
}
