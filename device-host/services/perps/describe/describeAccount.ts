/*
 * Writes an account of the engine in the form the exchange's clients expect: its margins and
 * positions, or how much of one coin it could still trade. Both descriptions measure the account
 * at the engine's current mark prices and change nothing in it. Amounts become decimal strings
 * only at the end, so rounding doesn't creep into the sums.
 */
import type { ActiveAssetDataResponse, ClearinghouseStateResponse } from '@nktkas/hyperliquid/api/info'
import { BigNumber } from 'bignumber.js'
import {
  createAccount,
  findLeverage,
  findLiquidationPrice,
  measureAccount,
  measurePosition,
  type Account,
  type Position,
} from '../engine/accounts'
import { findMarket } from '../engine/markets'
import { takerFee, type PerpsEngine } from '../engine/PerpsEngine'
import { readAddress } from './describeFill'

/** Dollars have six decimals here. */
const write = (amount: BigNumber) => amount.decimalPlaces(6).toFixed()

/** Whoever asks about a stranger opens no account for him. */
const findAccount = ({ accounts }: PerpsEngine, user: string) => accounts.get(user) ?? createAccount()

/**
 * Only an isolated position has cash of its own to show. A cross position draws on the cash of the
 * account.
 */
const describeLeverage = ({ leverage: { type, value }, cash }: Position) =>
  type === 'cross' ? { type, value } : { type, value, rawUsd: write(cash) }

function describePosition(engine: PerpsEngine, account: Account, position: Position) {
  const { coin, size, entryPx, leverage, funding } = position
  const { value, profit, margin } = measurePosition(position, engine.markOf(coin))
  // This is the margin at the entry price, against which the return is measured. For 2 coins
  // bought at 100 with leverage 10 it is 20, so a profit of 5 gives a return of 0.25. The size of
  // a short is negative, hence the abs.
  const firstMargin = size.abs().times(entryPx).div(leverage.value)
  const liquidationPrice = findLiquidationPrice(account, position, engine.markOf)
  // One sum of funding is kept for each position, so the three periods below show the same number.
  const paid = write(funding)
  return {
    type: 'oneWay' as const,
    position: {
      coin,
      szi: size.toFixed(),
      leverage: describeLeverage(position),
      entryPx: write(entryPx),
      positionValue: write(value),
      unrealizedPnl: write(profit),
      returnOnEquity: profit.div(firstMargin).decimalPlaces(10).toFixed(),
      liquidationPx: liquidationPrice ? write(liquidationPrice) : null,
      marginUsed: write(margin),
      maxLeverage: findMarket(coin).maxLeverage,
      cumFunding: { allTime: paid, sinceOpen: paid, sinceChange: paid },
    },
  }
}

export function describeAccount(engine: PerpsEngine, user: string, time: number): ClearinghouseStateResponse {
  const account = findAccount(engine, user)
  const measured = measureAccount(account, engine.markOf)
  const positions = [...account.positions.values()]
  const isolated = positions.filter(({ leverage }) => leverage.type === 'isolated')
  // The cash of isolated positions lies outside account.cash and has to be added for the whole
  // account. The cross summary below leaves it out.
  const allCash = BigNumber.sum(account.cash, ...isolated.map(({ cash }) => cash))
  return {
    marginSummary: {
      accountValue: write(measured.value),
      totalNtlPos: write(measured.notional),
      totalRawUsd: write(allCash),
      totalMarginUsed: write(measured.marginUsed),
    },
    crossMarginSummary: {
      accountValue: write(measured.crossValue),
      totalNtlPos: write(measured.crossNotional),
      totalRawUsd: write(account.cash),
      totalMarginUsed: write(measured.crossMargin),
    },
    crossMaintenanceMarginUsed: write(measured.crossMaintenance),
    withdrawable: measured.free.decimalPlaces(6, BigNumber.ROUND_DOWN).toFixed(),
    assetPositions: positions.map((position) => describePosition(engine, account, position)),
    time,
  }
}

/** How much a user could trade of one coin: to buy, and to sell. */
export function describeTradable(engine: PerpsEngine, user: string, coin: string): ActiveAssetDataResponse {
  // For an unknown user this is a fresh account that isn't stored, so the answer comes from its
  // defaults.
  const account = findAccount(engine, user)
  const { szDecimals } = findMarket(coin)
  const mark = engine.markOf(coin)
  const position = account.positions.get(coin)
  const leverage = findLeverage(account, coin)
  const { free } = measureAccount(account, engine.markOf)
  /** Closing needs no margin, and frees some for the other way. */
  const released = position
    ? measurePosition(position, mark).margin.plus(position.size.abs().times(mark).div(leverage.value))
    : new BigNumber(0)
  // Only the side against the position gets the released money. Take 50 free and a long of 2 at
  // mark 100 with leverage 10, whose margin is 20: released is 20 + 20, so buying has 50 and
  // selling 90. Fees aside, 90 / 10 sells 9 coins, of which 2 close the long and 7 open a short.
  const available = [true, false].map((isBuy) =>
    position && position.size.gt(0) !== isBuy ? free.plus(released) : free,
  )
  // Each coin ties up its margin and costs the taker's fee, so both count in its price.
  const pricePerCoin = mark.div(leverage.value).plus(mark.times(takerFee))
  // A mark of zero would make this a division by zero. Sizes are rounded down, as rounding up
  // could ask for more than there is.
  const sizes = available.map((money) =>
    mark.isZero() ? '0' : money.div(pricePerCoin).decimalPlaces(szDecimals, BigNumber.ROUND_DOWN).toFixed(),
  )
  return {
    user: readAddress(user),
    coin,
    leverage:
      leverage.type === 'cross'
        ? { type: leverage.type, value: leverage.value }
        : { type: leverage.type, value: leverage.value, rawUsd: write(position?.cash ?? new BigNumber(0)) },
    maxTradeSzs: [sizes[0] ?? '0', sizes[1] ?? '0'],
    availableToTrade: [write(available[0] ?? free), write(available[1] ?? free)],
    markPx: mark.toFixed(),
  }
}
