import { BigNumber } from 'bignumber.js'

type IsolatedPosition = {
  /** Below 0 on a short position. */
  size: BigNumber
  /** At today's price. */
  value: BigNumber
  margin: BigNumber
  /** Missing where no price would close it. */
  liquidationPrice?: BigNumber
  maxLeverage: number
}

/** Where the exchange would close an isolated position whose margin has changed; missing where no price does. */
export function findLiquidationAfter(position: IsolatedPosition, change: BigNumber): BigNumber | undefined {
  const { size, value, margin, liquidationPrice, maxLeverage } = position
  const sign = size.gt(0) ? 1 : -1
  /** A long position owes it, a short one has it; its price moves with it. */
  const debtAt = (held: BigNumber) => value.minus(held.times(sign))
  const perDollar = liquidationPrice
    ? liquidationPrice.div(debtAt(margin))
    : new BigNumber(1).div(size.abs().times(1 - sign / (2 * maxLeverage)))
  const price = debtAt(margin.plus(change)).times(perDollar)
  return price.isFinite() && price.gt(0) ? price : undefined
}
