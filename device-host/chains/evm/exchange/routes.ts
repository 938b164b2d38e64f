import type { Market, Pool } from './markets'
import type { Reserves } from './readReserves'

/** The pools that lead from one token to another, one after the other. */
export type Hop = { pool: Pool; from: string; to: string }

/** Tokens that no pool knows lead nowhere. */
export const findHops = ({
  market: { pools },
  from,
  to,
}: {
  market: Market
  from: string
  to: string
}): Hop[] | undefined => {
  const step = (at: string, passed: Hop[]): Hop[] | undefined => {
    if (at === to) return passed
    const ways = pools
      .filter((pool) => pool.tokens.includes(at) && !passed.some((hop) => hop.pool === pool))
      .map((pool) => {
        const next = pool.tokens[0] === at ? pool.tokens[1] : pool.tokens[0]
        return step(next, [...passed, { pool, from: at, to: next }])
      })
      .filter((way) => way !== undefined)
    return ways.toSorted((a, b) => a.length - b.length)[0]
  }
  return from === to ? undefined : step(from, [])
}

const reservesOf = ({ hop: { pool, from, to }, reserves }: { hop: Hop; reserves: Reserves }) => {
  const amounts = reserves.get(pool.address)
  return [amounts?.get(from) ?? 0n, amounts?.get(to) ?? 0n] as const
}

/** What the pools give for the amount, to the last digit: they count the same way and keep 0.3% of what is paid. */
export const countReceived = ({
  hops,
  reserves,
  amount,
}: {
  hops: Hop[]
  reserves: Reserves
  amount: bigint
}): bigint =>
  hops.reduce((paid, hop) => {
    const [own, other] = reservesOf({ hop, reserves })
    const counted = paid * 997n
    return own === 0n ? 0n : (counted * other) / (own * 1000n + counted)
  }, amount)

/** The least that has to be paid for the amount. Nothing when the pools don't have as much. */
export const countPaid = ({
  hops,
  reserves,
  amount,
}: {
  hops: Hop[]
  reserves: Reserves
  amount: bigint
}): bigint | undefined =>
  hops.reduceRight<bigint | undefined>((wanted, hop) => {
    const [own, other] = reservesOf({ hop, reserves })
    if (wanted === undefined || wanted >= other) return undefined
    return (own * wanted * 1000n) / ((other - wanted) * 997n) + 1n
  }, amount)
