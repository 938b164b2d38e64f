import type { TokenBook } from '../../chains/TokenMarket'
import { findMarket, roundPrice } from './engine/markets'
import type { PerpsEngine } from './engine/PerpsEngine'
import type { PerpsChain } from './Perps'
import { quoteMarket } from './quoteMarket'

const pastMs = 60_000

/** Brings the prices of the chain's own exchange, so that a swap there moves them. */
export const createPriceFollower = ({
  served,
  engine,
  now,
}: {
  served: PerpsChain
  engine: PerpsEngine
  now: () => number
}) => {
  const books = new Map<string, TokenBook>()
  let lastPast = 0
  return {
    books,
    follow: async (): Promise<void> => {
      const { openExchange, perpsVault } = await served.open()
      const exchange = await openExchange?.()
      if (!exchange || !perpsVault) throw new Error('Perpetuals need an exchange that makes prices')
      const tokens = Object.entries(perpsVault.tokens)
      const prices = await exchange.readPrices()
      const marks = tokens.flatMap(([coin, token]) => {
        const price = prices.get(token)
        return price ? [{ coin, mark: roundPrice(findMarket(coin), price) }] : []
      })
      const hasChanged = marks.some(({ coin, mark }) => !mark.eq(engine.markOf(coin)))
      if (hasChanged || now() - lastPast > pastMs) {
        const found = await exchange.market.readBooks(tokens.map(([, token]) => token))
        for (const [place, book] of found.entries()) books.set(tokens[place]?.[0] ?? '', book)
        lastPast = now()
      }
      // All prices first, or an account would be measured by an old one; then the makers, whom those meet that are closed.
      for (const { coin, mark } of marks) engine.marks.set(coin, mark)
      for (const { coin, mark } of marks) quoteMarket(engine, coin, mark)
      engine.followMarks()
    },
  }
}
