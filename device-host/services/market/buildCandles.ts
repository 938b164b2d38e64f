import BigNumber from 'bignumber.js'
import type { MarketCandle } from '@shared/types/marketToken'
import type { TokenTrade } from '../../chains/TokenMarket'
import { refuse } from '../wallet/readInput'

const day = 86_400
const lengths: Record<string, number> = { s: 1, m: 60, H: 3600, D: day, W: 7 * day }

/** When the candle began that a time belongs to. Days begin at 0:00 UTC, weeks on Monday, months on the first. */
const readInterval = (text: string): ((time: number) => number) => {
  const [, digits, unit = ''] = /^([1-9]\d{0,3})([smHDWMY])$/.exec(text) ?? refuse(`"${text}" is no interval`)
  const count = Number(digits)
  const length = lengths[unit]
  if (length) {
    // 1970 began on a Thursday.
    const shift = unit === 'W' ? 4 * day : 0
    return (time) => time - ((time - shift) % (count * length))
  }
  const months = unit === 'Y' ? count * 12 : count
  return (time) => {
    const date = new Date(time * 1000)
    const month = date.getUTCFullYear() * 12 + date.getUTCMonth()
    const first = month - (month % months)
    return Date.UTC(Math.floor(first / 12), first % 12) / 1000
  }
}

/** What a candle shows of a trade. */
type CandleTrade = Pick<TokenTrade, 'time' | 'priceBefore' | 'price' | 'amount'>

/** All candles that touch the time between `from` and `to`, each whole. */
export const buildCandles = ({
  trades,
  interval,
  from,
  to,
  dollar,
}: {
  /** The oldest first. */
  trades: readonly CandleTrade[]
  interval: string
  /** In seconds. */
  from: number
  to: number
  dollar: BigNumber
}): MarketCandle[] => {
  const startOf = readInterval(interval)
  const firstStart = startOf(from)
  const candles = new Map<number, CandleTrade[]>()
  for (const trade of trades) {
    const start = startOf(trade.time)
    if (start < firstStart || start > to) continue
    const candle = candles.get(start)
    if (candle) candle.push(trade)
    else candles.set(start, [trade])
  }
  return [...candles].map(([t, those]) => {
    const prices = those.flatMap(({ priceBefore, price }) => [priceBefore, price])
    const write = (price: BigNumber | undefined) => (price ?? new BigNumber(0)).times(dollar).toFixed()
    return {
      t,
      o: write(prices[0]),
      h: write(BigNumber.max(...prices)),
      l: write(BigNumber.min(...prices)),
      c: write(prices.at(-1)),
      v: BigNumber.sum(...those.map(({ amount }) => amount)).toFixed(),
    }
  })
}
