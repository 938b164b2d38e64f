import type { SwapOrderMessage } from '@shared/types/swapSignedOrder'
import { markets } from '../markets'
import type { Market } from '../markets'
import { places } from '../places'
import type { Reserves } from '../readReserves'
import { countPaid, countReceived, findHops } from '../routes'
import type { Hop } from '../routes'
import { coinInOrders } from './orderForm'

/** A trade in one provider's pools that fills an order, or a part of it. */
export type Fill = { market: Market; hops: Hop[]; sold: bigint; bought: bigint }

/** A thousandth of an order isn't worth a transaction. */
const smallestPart = 1000n

/** The largest amount up to `most` that passes, where all do that are smaller than one that does. */
const findMost = ({ most, passes }: { most: bigint; passes: (amount: bigint) => boolean }): bigint => {
  if (passes(most)) return most
  let [good, bad] = [0n, most]
  while (bad - good > 1n) {
    const middle = (good + bad) / 2n
    if (passes(middle)) good = middle
    else bad = middle
  }
  return good
}

/** What the pools can do for an order now, at its price or a better one. */
export const planFill = ({
  order: { sellToken, buyToken, kind, partiallyFillable, ...order },
  filled,
  available,
  reserves,
}: {
  order: SwapOrderMessage
  /** So much of the amount that its kind names has been traded. */
  filled: bigint
  /** What the owner has of the paid token, and lets the contract take. */
  available: bigint
  reserves: Reserves
}): Fill | undefined => {
  const isSale = kind === 'sell'
  const [sellAmount, buyAmount] = [BigInt(order.sellAmount), BigInt(order.buyAmount)]
  const whole = isSale ? sellAmount : buyAmount
  const rest = whole - filled
  if (rest <= 0n) return undefined

  const fills = markets.flatMap((market): Fill[] => {
    const to = buyToken === coinInOrders ? places.wrappedCoin : buyToken
    const hops = findHops({ market, from: sellToken, to })
    if (!hops) return []
    const trade = (amount: bigint): Fill | undefined => {
      const sold = isSale ? amount : countPaid({ hops, reserves, amount })
      if (sold === undefined || sold > available) return undefined
      const bought = isSale ? countReceived({ hops, reserves, amount }) : amount
      return bought * sellAmount >= buyAmount * sold ? { market, hops, sold, bought } : undefined
    }
    const passes = (amount: bigint) => trade(amount) !== undefined
    const amount = partiallyFillable ? findMost({ most: rest, passes }) : rest
    const isWorthIt = amount === rest || amount * smallestPart >= whole
    const fill = isWorthIt ? trade(amount) : undefined
    return fill ? [fill] : []
  })

  const isBetter = (one: Fill, other: Fill) =>
    isSale
      ? one.sold > other.sold || (one.sold === other.sold && one.bought > other.bought)
      : one.bought > other.bought || (one.bought === other.bought && one.sold < other.sold)
  return fills.reduce<Fill | undefined>(
    (best, fill) => (best && !isBetter(fill, best) ? best : fill),
    undefined,
  )
}
