import { BigNumber } from 'bignumber.js'
import { findMaintenanceRate, findMarket } from './markets'

export type Leverage = { type: 'cross' | 'isolated'; value: number }

export type Position = {
  coin: string
  /** Below 0 on a short position. */
  size: BigNumber
  entryPx: BigNumber
  leverage: Leverage
  /** Isolated: its own money, as the account's is everybody else's. */
  cash: BigNumber
  /** Paid since it was opened; below 0 what was received. */
  funding: BigNumber
}

export type Account = {
  /** Deposits less what was paid for positions: with what those are worth, it is the account's value. */
  cash: BigNumber
  positions: Map<string, Position>
  leverages: Map<string, Leverage>
}

export type Marks = (coin: string) => BigNumber

const zero = new BigNumber(0)
const sum = (numbers: readonly BigNumber[]) => numbers.reduce((total, number) => total.plus(number), zero)

export const createAccount = (): Account => ({ cash: zero, positions: new Map(), leverages: new Map() })

export const findLeverage = ({ leverages }: Account, coin: string): Leverage =>
  leverages.get(coin) ?? { type: 'cross', value: findMarket(coin).maxLeverage }

const isCross = ({ leverage }: Position) => leverage.type === 'cross'

/** Figures of one position at today's price. */
export function measurePosition(position: Position, mark: BigNumber) {
  const { coin, size, entryPx, leverage, cash } = position
  const value = size.abs().times(mark)
  const maintenance = value.times(findMaintenanceRate(findMarket(coin), value))
  return {
    value,
    maintenance,
    profit: size.times(mark.minus(entryPx)),
    /** Isolated: all that lies in it. */
    margin: leverage.type === 'cross' ? value.div(leverage.value) : cash.plus(size.times(mark)),
  }
}

/** What an account is worth, and how much of it is free. */
export function measureAccount(account: Account, marks: Marks) {
  const all = [...account.positions.values()].map((position) => ({
    position,
    ...measurePosition(position, marks(position.coin)),
  }))
  const cross = all.filter(({ position }) => isCross(position))
  const isolated = all.filter(({ position }) => !isCross(position))
  const crossValue = account.cash.plus(
    sum(cross.map(({ position }) => position.size.times(marks(position.coin)))),
  )
  const crossMargin = sum(cross.map(({ margin }) => margin))
  return {
    value: crossValue.plus(sum(isolated.map(({ margin }) => margin))),
    crossValue,
    crossMargin,
    crossMaintenance: sum(cross.map(({ maintenance }) => maintenance)),
    marginUsed: sum(all.map(({ margin }) => margin)),
    notional: sum(all.map(({ value }) => value)),
    crossNotional: sum(cross.map(({ value }) => value)),
    /** For new positions, and to be taken out. */
    free: BigNumber.max(0, crossValue.minus(crossMargin)),
  }
}

/** The price at which a position would be closed; missing where none does it. */
export function findLiquidationPrice(
  account: Account,
  position: Position,
  marks: Marks,
): BigNumber | undefined {
  const mark = marks(position.coin)
  const { margin, maintenance, value } = measurePosition(position, mark)
  const { crossValue, crossMaintenance } = measureAccount(account, marks)
  const left = isCross(position) ? crossValue.minus(crossMaintenance) : margin.minus(maintenance)
  const sign = position.size.gt(0) ? 1 : -1
  const rate = findMaintenanceRate(findMarket(position.coin), value)
  const price = mark.minus(
    left
      .times(sign)
      .div(position.size.abs())
      .div(new BigNumber(1).minus(rate.times(sign))),
  )
  return price.gt(0) ? price : undefined
}
