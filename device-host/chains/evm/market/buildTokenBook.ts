/*
 * Turns the shared trade index into the view of a single token: its trades, its prices over time
 * and the pools that hold it. It only reads the index, so many books can be built from one. Values
 * are in test dollars.
 */
import BigNumber from 'bignumber.js'
import type { TokenBook } from '../../TokenMarket'
import { formatAmount } from '../../formatAmount'
import { markets } from '../exchange/markets'
import { places } from '../exchange/places'
import { decimalsOf } from '../exchange/tokens'
import type { PoolTrade, TradeIndex } from './createTradeIndex'
import { isSimulatedTrader } from './simulatedTraders'

const zero = new BigNumber(0)

/** Each pool has test dollars on one side. */
const valueOf = ({ paid, received }: PoolTrade) =>
  paid.token === places.dollar ? paid.amount : received.amount

/** What the index has of one token. The chain's coin is traded as its wrapped token. */
export const buildTokenBook = ({ index, token }: { index: TradeIndex; token: string }): TokenBook => {
  const contract = token || places.wrappedCoin
  const latest = index.moments.at(-1)?.prices
  // The chain's clock can run ahead of the host's. Taking the later of the two keeps trades from
  // lying in the future.
  const now = Math.max(Math.floor(Date.now() / 1000), index.tip?.time ?? 0)
  const trades = index.trades
    .filter(({ paid, received }) => paid.token === contract || received.token === contract)
    .map((trade) => {
      const { id, txId, time, trader, pool, paid, received, before, after } = trade
      // Seen from this token: whoever received it bought it, and the other side of the trade is
      // what was paid.
      const isBuy = received.token === contract
      const other = isBuy ? paid : received
      return {
        id,
        txId,
        time,
        trader,
        isSimulated: isSimulatedTrader(trader),
        pool,
        isBuy,
        amount: (isBuy ? received : paid).amount,
        other: { ...other, price: after.get(other.token) ?? zero },
        priceBefore: before.get(contract) ?? zero,
        price: after.get(contract) ?? zero,
        value: valueOf(trade),
      }
    })
  // Moments before the token had a price are left out, not shown as zero.
  const prices = index.moments.flatMap(({ time, prices: known }) => {
    const price = known.get(contract)
    return price ? [{ time, price }] : []
  })
  const pools = markets.flatMap(({ info, pools: all }) =>
    all
      .filter(({ tokens }) => tokens.includes(contract))
      .map(({ address, tokens }) => {
        const amounts = [...(index.reserves.get(address) ?? [])]
        // For example, 1000 dollars at 1 and 0.5 coins at 2000 make a liquidity of 2000. A token
        // without a price adds nothing, and a pool without reserves comes to 0.
        const values = amounts.map(([one, amount]) =>
          new BigNumber(formatAmount({ amount, decimals: decimalsOf(one) })).times(latest?.get(one) ?? 0),
        )
        return { address, provider: info, tokens, liquidity: BigNumber.sum(0, ...values) }
      }),
  )
  return { now, trades, prices, pools }
}
