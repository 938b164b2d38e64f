import BigNumber from 'bignumber.js'
import { markets } from './markets'
import { places } from './places'
import type { Reserves } from './readReserves'
import { decimalsOf } from './tokens'

/** In dollars, by contract; the empty one is the chain's coin. */
export type Prices = ReadonlyMap<string, BigNumber>

/** A token is worth what its deepest pool gives for it, where a test dollar counts as a dollar. */
export const findPrices = (reserves: Reserves): Prices => {
  const prices = new Map([[places.dollar, new BigNumber(1)]])
  const depths = new Map<string, bigint>()
  for (const { address, tokens } of markets.flatMap(({ pools }) => pools)) {
    const token = tokens.find((one) => one !== places.dollar) ?? ''
    const dollars = reserves.get(address)?.get(places.dollar) ?? 0n
    const amount = reserves.get(address)?.get(token) ?? 0n
    if (amount === 0n || dollars <= (depths.get(token) ?? 0n)) continue
    depths.set(token, dollars)
    const price = new BigNumber(dollars.toString()).div(amount.toString())
    prices.set(token, price.shiftedBy(decimalsOf(token) - decimalsOf(places.dollar)))
  }
  const coin = prices.get(places.wrappedCoin)
  return coin ? prices.set('', coin) : prices
}
