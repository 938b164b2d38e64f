import { BigNumber } from 'bignumber.js'
import type { OrderBookTickOptions } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'
import { MAX_DECIMALS_PERP, MAX_SIGNIFICANT_FIGURES } from '@shared/perps/prices'

export type Tick = {
  /** How the exchange is asked for it. */
  options: OrderBookTickOptions
  size: BigNumber
}

/** It takes a mantissa with five figures only. */
const groupings = [
  { nSigFigs: 5 },
  { nSigFigs: 5, mantissa: 2 },
  { nSigFigs: 5, mantissa: 5 },
  { nSigFigs: 4 },
  { nSigFigs: 3 },
  { nSigFigs: 2 },
] as const satisfies OrderBookTickOptions[]

/** The steps in which the exchange can show orders around a price. The first one is its own. */
export function listTicks({ price, szDecimals }: { price: BigNumber.Value; szDecimals: number }): Tick[] {
  const wholeDigits = (toDecimal(price).e ?? 0) + 1
  // Whole prices may have any number of figures.
  const exponent = Math.max(
    szDecimals - MAX_DECIMALS_PERP,
    Math.min(0, wholeDigits - MAX_SIGNIFICANT_FIGURES),
  )
  const finest = new BigNumber(1).shiftedBy(exponent)
  const grouped = groupings.map((options) => ({
    options,
    size: new BigNumber('mantissa' in options ? options.mantissa : 1).shiftedBy(
      wholeDigits - options.nSigFigs,
    ),
  }))
  return [{ options: {}, size: finest }, ...grouped.filter(({ size }) => size.gt(finest))]
}

/** A choice that the price has outgrown counts as none. */
export const findTick = (ticks: readonly Tick[], { nSigFigs, mantissa }: OrderBookTickOptions = {}): Tick =>
  ticks.find(
    ({ options }) =>
      (options.nSigFigs ?? null) === (nSigFigs ?? null) && (options.mantissa ?? null) === (mantissa ?? null),
  ) ?? ticks[0]
