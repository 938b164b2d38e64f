import { BigNumber } from 'bignumber.js'
import { findLeverage, type Account, type Position } from './accounts'

export type Trade = { coin: string; isBuy: boolean; size: BigNumber; price: BigNumber; fee: BigNumber }

const zero = new BigNumber(0)

export const nameDirection = (before: BigNumber, after: BigNumber): string => {
  const sideOf = (size: BigNumber) => (size.gt(0) ? 'Long' : 'Short')
  if (!before.isZero() && !after.isZero() && sideOf(before) !== sideOf(after)) {
    return `${sideOf(before)} > ${sideOf(after)}`
  }
  return after.abs().gt(before.abs()) ? `Open ${sideOf(after)}` : `Close ${sideOf(before)}`
}

/** Moves coins and money of one side of a trade, and tells what it brought. */
export function applyTrade(account: Account, { coin, isBuy, size, price, fee }: Trade) {
  const position: Position = account.positions.get(coin) ?? {
    coin,
    size: zero,
    entryPx: price,
    leverage: findLeverage(account, coin),
    cash: zero,
    funding: zero,
  }
  const change = isBuy ? size : size.negated()
  const before = position.size
  const after = before.plus(change)
  const isOpposite = !before.isZero() && before.gt(0) !== isBuy
  const closed = isOpposite ? BigNumber.min(before.abs(), size) : zero
  const opened = size.minus(closed)
  const closedPnl = closed.times(price.minus(position.entryPx)).times(before.gt(0) ? 1 : -1)

  const paid = change.times(price)
  if (position.leverage.type === 'cross') account.cash = account.cash.minus(paid)
  else {
    const equity = position.cash.plus(before.times(price))
    // What is closed takes its share of the margin along; what is opened brings its own.
    const kept = before.isZero() ? zero : equity.times(before.abs().minus(closed)).div(before.abs())
    const margin = kept.plus(opened.times(price).div(position.leverage.value))
    account.cash = account.cash.plus(equity).minus(margin)
    position.cash = margin.minus(after.times(price))
  }
  // Fees come from what is free, so that an isolated position keeps its margin.
  account.cash = account.cash.minus(fee)

  if (opened.gt(0)) {
    position.entryPx = isOpposite
      ? price
      : before.abs().times(position.entryPx).plus(opened.times(price)).div(after.abs())
  }
  if (isOpposite && closed.eq(before.abs())) position.funding = zero
  position.size = after
  if (after.isZero()) account.positions.delete(coin)
  else account.positions.set(coin, position)
  return { closedPnl, startPosition: before, dir: nameDirection(before, after) }
}
