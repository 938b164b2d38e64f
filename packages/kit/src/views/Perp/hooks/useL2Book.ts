/*
 * Turns the order book's atom into its two sides plus getters for best prices, spread and volumes.
 * The getters close over one and the same book, so their answers agree with each other.
 */
import { useMemo } from 'react'
import { useL2BookAtom } from '@kit/states/jotai/contexts/perps'

type Level = { px: string; sz: string }

/**
 * Stands in for an absent side, so that the getters meet an empty list and answer null or 0.
 */
const none: readonly Level[] = []
const sumSizes = (levels: readonly Level[], count: number) =>
  levels.slice(0, count).reduce((sum, { sz }) => sum + Number.parseFloat(sz), 0)

/** The order book of the market that is shown, the best prices first. */
export function useL2Book() {
  const [book] = useL2BookAtom()
  return useMemo(() => {
    const [bids = none, asks = none] = book?.levels ?? []
    const getBestBid = () => bids[0]?.px ?? null
    const getBestAsk = () => asks[0]?.px ?? null
    const getSpread = () => {
      const [bid, ask] = [getBestBid(), getBestAsk()]
      return bid === null || ask === null ? null : Number.parseFloat(ask) - Number.parseFloat(bid)
    }
    return {
      l2Book: book ? { coin: book.coin, time: book.time, levels: book.levels, bids, asks } : null,
      hasOrderBook: book !== undefined,
      getBestBid,
      getBestAsk,
      getSpread,
      getSpreadPercent: () => {
        const spread = getSpread()
        const ask = Number.parseFloat(getBestAsk() ?? '')
        // An ask of 0 or NaN gives null instead of a useless quotient. Bid 99 and ask 100 give 1 /
        // 100 * 100 = 1 percent.
        return spread === null || !ask ? null : (spread / ask) * 100
      },
      getTotalBidVolume: (count = 5) => sumSizes(bids, count),
      getTotalAskVolume: (count = 5) => sumSizes(asks, count),
    }
  }, [book])
}
