import { BigNumber } from 'bignumber.js'
import { KelvraError } from '@shared/errors/KelvraError'
import { toDecimal } from '@shared/numbers/toDecimal'

/** A tick's inverse comes in, since most prices are rounded many times a second. */
const roundToTick =
  (mode: BigNumber.RoundingMode) =>
  (value: BigNumber.Value, ticksPerUnit: BigNumber.Value, decimals: number): string =>
    new BigNumber(value).times(ticksPerUnit).integerValue(mode).div(ticksPerUnit).toFixed(decimals)

/** Away from zero. */
export const ceilToTickFast = roundToTick(BigNumber.ROUND_UP)
/** Towards zero. */
export const floorToTickFast = roundToTick(BigNumber.ROUND_DOWN)

type Price = BigNumber.Value | null | undefined

function readPrice(name: string, value: Price): BigNumber {
  if (value === null || value === undefined) throw new KelvraError(`${name} cannot be null or undefined`)
  const price = toDecimal(value)
  if (price.isNaN()) throw new KelvraError(`${name} must be a valid number, got: ${String(value)}`)
  return price
}

/** With a side that is 0, and so empty, the other one's price. */
export function getMidPrice(bestBid: Price, bestAsk: Price): string {
  const bid = readPrice('Best bid', bestBid)
  const ask = readPrice('Best ask', bestAsk)
  if (bid.isZero()) return ask.toFixed()
  if (ask.isZero()) return bid.toFixed()
  return bid.plus(ask).div(2).toFixed()
}
