import { BigNumber } from 'bignumber.js'
import {
  createAccount,
  findLeverage,
  measureAccount,
  measurePosition,
  type Account,
  type Leverage,
  type Position,
} from './accounts'
import { applyTrade } from './applyTrade'
import { findMarket, isOnPriceGrid, isOnSizeGrid, markets } from './markets'
import { OrderBook } from './OrderBook'

/** Whoever quotes here has no account, and never runs out of money. */
const simulatedMaker = 'Simulated maker'

type Trigger = { price: BigNumber; kind: 'tp' | 'sl'; isMarket: boolean }

export type OrderRequest = {
  coin: string
  isBuy: boolean
  price: BigNumber
  /** 0 stands for the whole position, in triggers only. */
  size: BigNumber
  reduceOnly: boolean
  tif: 'Gtc' | 'Ioc' | 'Alo'
  trigger?: Trigger
  /** Of the builder, as a share of what is traded. */
  builderFee?: BigNumber
  /** The user's own name for it. */
  cloid?: `0x${string}`
}

export type Order = OrderRequest & {
  oid: number
  owner: string
  origSize: BigNumber
  timestamp: number
  /** Waits until all of that order has filled. */
  parent?: number
  /** Of several, the first that goes off ends the others. */
  group?: number
}

export type Fill = {
  owner: string
  coin: string
  isBuy: boolean
  price: BigNumber
  size: BigNumber
  fee: BigNumber
  closedPnl: BigNumber
  startPosition: BigNumber
  dir: string
  oid: number
  tid: number
  /** It met an order that was there. */
  crossed: boolean
  time: number
  isLiquidation: boolean
  cloid?: Order['cloid']
}

export type OrderStatus =
  | { filled: { totalSz: string; avgPx: string; oid: number } }
  | { resting: { oid: number } }
  | { error: string }
  | 'waitingForFill'
  | 'waitingForTrigger'

/** All that has to outlast a restart. Makers quote anew. */
export type EngineState = {
  accounts: Map<string, Account>
  marks: Map<string, BigNumber>
  resting: Order[]
  waiting: Order[]
  lastId: number
}

type EngineParams = {
  now: () => number
  onFill?: (fill: Fill) => void
  /** An order is new, has changed or is over. */
  onOrder?: (order: Order, status: 'open' | 'filled' | 'canceled' | 'triggered') => void
}

export const takerFee = 0.000_45
export const makerFee = 0.000_15
/** Each hour, of a position's value: long positions pay short ones. */
export const fundingRate = 0.000_012_5
const minimumValue = 10
const zero = new BigNumber(0)

const isTriggered = ({ isBuy, trigger }: OrderRequest, mark: BigNumber): boolean => {
  if (!trigger) return false
  // A stop sells below its price and buys above it; a profit is taken on the other side.
  const waitsForRise = (trigger.kind === 'sl') === isBuy
  return waitsForRise ? mark.gte(trigger.price) : mark.lte(trigger.price)
}

/** Accounts, order books and positions, all in memory. One call ends before the next begins. */
export class PerpsEngine {
  readonly accounts = new Map<string, Account>()
  readonly marks = new Map<string, BigNumber>()
  private readonly books = new Map(markets.map(({ name }) => [name, new OrderBook<Order>()]))
  /** They wait for a price or for another order, and nobody sees them in the book. */
  private readonly waiting = new Map<number, Order>()
  private lastId = 0

  constructor(
    private readonly params: EngineParams,
    state?: EngineState,
  ) {
    if (!state) return
    this.accounts = state.accounts
    this.marks = state.marks
    this.lastId = state.lastId
    for (const order of state.resting) this.getBook(order.coin).add(order)
    for (const order of state.waiting) this.waiting.set(order.oid, order)
  }

  getState(): EngineState {
    const resting = [...this.books.values()].flatMap((book) => book.list())
    return {
      accounts: this.accounts,
      marks: this.marks,
      resting: resting.filter(({ owner }) => owner !== simulatedMaker),
      waiting: [...this.waiting.values()],
      lastId: this.lastId,
    }
  }

  readonly markOf = (coin: string): BigNumber => this.marks.get(coin) ?? zero

  getAccount(owner: string): Account {
    const account = this.accounts.get(owner) ?? createAccount()
    this.accounts.set(owner, account)
    return account
  }

  getBook(coin: string): OrderBook<Order> {
    const book = this.books.get(coin)
    if (!book) throw new Error(`There is no market for ${coin}`)
    return book
  }

  listOrders(owner: string): Order[] {
    return [...this.books.values()]
      .flatMap((book) => book.list())
      .concat([...this.waiting.values()])
      .filter((order) => order.owner === owner)
  }

  /** Money that came in, or below 0 went out. */
  credit(owner: string, amount: BigNumber): void {
    const account = this.getAccount(owner)
    account.cash = account.cash.plus(amount)
  }

  place(
    owner: string,
    requests: readonly OrderRequest[],
    grouping: 'na' | 'normalTpsl' | 'positionTpsl' = 'na',
  ) {
    const group = this.createId()
    /** The first order, if it was taken; stops that go with it wait until it fills. */
    let entry: { waitsFor?: number } | undefined
    return requests.map((request): OrderStatus => {
      // Until its order fills, a stop may well lie beyond today's price.
      const isChild = grouping === 'normalTpsl' && entry?.waitsFor !== undefined
      const error = this.findObstacle(owner, request, isChild)
      if (error) return { error }
      const order: Order = {
        ...request,
        oid: this.createId(),
        owner,
        origSize: request.size,
        timestamp: this.params.now(),
      }
      if (!request.trigger) {
        const status = this.take(order)
        if (typeof status === 'string' || 'error' in status) return status
        entry ??= order.size.gt(0) && order.tif !== 'Ioc' ? { waitsFor: order.oid } : {}
        return status
      }
      if (grouping === 'normalTpsl' && !entry) return { error: 'The order that it belongs to was refused.' }
      if (grouping !== 'na') order.group = group
      order.parent = entry?.waitsFor
      this.waiting.set(order.oid, order)
      this.params.onOrder?.(order, 'open')
      return order.parent === undefined ? 'waitingForTrigger' : 'waitingForFill'
    })
  }

  cancel(owner: string, oid: number): boolean {
    const order = this.listOrders(owner).find((other) => other.oid === oid)
    if (!order) return false
    this.end(order, 'canceled')
    return true
  }

  setLeverage(owner: string, coin: string, leverage: Leverage): string | undefined {
    const account = this.getAccount(owner)
    const position = account.positions.get(coin)
    if (leverage.value < 1 || leverage.value > findMarket(coin).maxLeverage) return 'Invalid leverage value'
    if (position && position.leverage.type !== leverage.type)
      return 'Cannot switch leverage type with open position.'
    const before = position?.leverage
    if (position) position.leverage = leverage
    const { crossValue, crossMargin } = measureAccount(account, this.markOf)
    if (position && before && leverage.type === 'cross' && crossMargin.gt(crossValue)) {
      position.leverage = before
      return 'Insufficient margin to lower the leverage.'
    }
    account.leverages.set(coin, leverage)
    return undefined
  }

  /** Puts money into an isolated position, or below 0 takes it out. */
  addMargin(owner: string, coin: string, amount: BigNumber): string | undefined {
    const account = this.getAccount(owner)
    const position = account.positions.get(coin)
    if (position?.leverage.type !== 'isolated') return 'There is no isolated position.'
    if (amount.gt(measureAccount(account, this.markOf).free)) return 'Insufficient margin.'
    const { margin, value } = measurePosition(position, this.markOf(coin))
    if (amount.lt(0) && margin.plus(amount).lt(value.div(position.leverage.value)))
      return 'Too much to take out.'
    position.cash = position.cash.plus(amount)
    account.cash = account.cash.minus(amount)
    return undefined
  }

  /** Whoever quotes does so anew with each price. */
  quote(coin: string, levels: readonly { isBuy: boolean; price: BigNumber; size: BigNumber }[]): void {
    const book = this.getBook(coin)
    for (const order of book.list().filter(({ owner }) => owner === simulatedMaker)) book.remove(order)
    for (const level of levels) {
      const order = { ...level, coin, reduceOnly: false, tif: 'Gtc' as const }
      this.take({
        ...order,
        oid: this.createId(),
        owner: simulatedMaker,
        origSize: level.size,
        timestamp: this.params.now(),
      })
    }
  }

  setMark(coin: string, mark: BigNumber): void {
    this.marks.set(coin, mark)
    this.followMarks()
  }

  /** New prices set triggers off and close what has lost its margin. */
  followMarks(): void {
    for (const order of this.waiting.values()) {
      if (order.parent === undefined && this.waiting.has(order.oid)) {
        if (isTriggered(order, this.markOf(order.coin))) this.setOff(order)
      }
    }
    this.liquidate()
  }

  payFunding(): void {
    for (const account of this.accounts.values()) {
      for (const position of account.positions.values()) {
        const paid = position.size.times(this.markOf(position.coin)).times(fundingRate)
        position.funding = position.funding.plus(paid)
        if (position.leverage.type === 'cross') account.cash = account.cash.minus(paid)
        else position.cash = position.cash.minus(paid)
      }
    }
    this.liquidate()
  }

  private createId = () => ++this.lastId

  private findObstacle(owner: string, request: OrderRequest, isChild: boolean): string | undefined {
    const { coin, isBuy, price, size, reduceOnly, trigger } = request
    const market = findMarket(coin)
    const asset = `asset=${markets.indexOf(market)}`
    if (!price.gt(0) || !isOnPriceGrid(market, price)) return `Price must be divisible by tick size. ${asset}`
    if (trigger && !isOnPriceGrid(market, trigger.price)) return `Invalid TP/SL price. ${asset}`
    if (!isOnSizeGrid(market, size) || (size.isZero() && !trigger)) return `Order has invalid size. ${asset}`
    const held = this.getAccount(owner).positions.get(coin)?.size ?? zero
    const isReducing = !held.isZero() && held.gt(0) !== isBuy
    // A stop that finds nothing to close would close a later position.
    if (reduceOnly && !isChild && !isReducing) return `Reduce only order would increase position. ${asset}`
    if (trigger) {
      const isDue = !isChild && isTriggered(request, this.markOf(coin))
      return isDue ? `Invalid TP/SL price. ${asset}` : undefined
    }
    if (reduceOnly) return undefined
    if (size.times(price).lt(minimumValue))
      return `Order must have minimum value of $${minimumValue}. ${asset}`
    return this.canAfford(owner, request) ? undefined : `Insufficient margin to place order. ${asset}`
  }

  /** Closing is always allowed. What is opened needs its margin, and the fee. */
  private canAfford(
    owner: string,
    { coin, isBuy, price, size, tif }: Pick<Order, 'coin' | 'isBuy' | 'price' | 'size' | 'tif'>,
  ) {
    if (owner === simulatedMaker) return true
    const account = this.getAccount(owner)
    const held = account.positions.get(coin)
    const isOpposite = held && held.size.gt(0) !== isBuy
    const opened = isOpposite ? size.minus(held.size.abs()) : size
    if (opened.lte(0)) return true
    const { free } = measureAccount(account, this.markOf)
    const released = isOpposite ? measurePosition(held, this.markOf(coin)).margin : zero
    const { value: leverage } = findLeverage(account, coin)
    // The limit of an order that fills now or never is far off: nobody pays it while the book has better.
    const paid = tif === 'Ioc' ? this.markOf(coin) : price
    const needed = opened.times(paid).div(leverage).plus(size.times(paid).times(takerFee))
    return needed.lte(free.plus(released))
  }

  /** Meets what is in the book; the rest stays there, or ends. */
  private take(order: Order, isLiquidation = false): OrderStatus {
    const book = this.getBook(order.coin)
    const asset = `asset=${markets.indexOf(findMarket(order.coin))}`
    let paid = zero
    let filled = zero
    // All that an order takes at once is one trade to its owner.
    const time = this.params.now()
    for (let other = book.findBest(order); other && order.size.gt(0); other = book.findBest(order)) {
      if (order.tif === 'Alo') return { error: `Post only order would have immediately matched. ${asset}` }
      // Nobody trades with himself; and who can't pay any more has no say.
      const size = BigNumber.min(this.findTakable(order), this.findTakable(other))
      if (
        other.owner === order.owner ||
        this.findTakable(other).lte(0) ||
        !this.canAfford(other.owner, { ...other, size })
      ) {
        this.end(other, 'canceled')
        continue
      }
      if (size.lte(0)) break
      const trade = { price: other.price, size, time, tid: this.createId(), isLiquidation }
      this.settle(order, { ...trade, isTaker: true })
      this.settle(other, { ...trade, isTaker: false })
      filled = filled.plus(size)
      paid = paid.plus(size.times(trade.price))
    }
    const isDone = order.size.lte(0) || this.findTakable(order).lte(0)
    if (!isDone && order.tif !== 'Ioc') {
      book.add(order)
      if (order.owner !== simulatedMaker) this.params.onOrder?.(order, 'open')
    } else if (order.size.gt(0) && order.owner !== simulatedMaker) this.params.onOrder?.(order, 'canceled')
    if (filled.gt(0)) {
      return {
        filled: {
          totalSz: filled.toFixed(),
          avgPx: paid.div(filled).decimalPlaces(6).toFixed(),
          oid: order.oid,
        },
      }
    }
    if (order.tif === 'Ioc') {
      return { error: `Order could not immediately match against any resting orders. ${asset}` }
    }
    return { resting: { oid: order.oid } }
  }

  /** An order that may only close ends with the position. */
  private findTakable({ owner, coin, isBuy, size, reduceOnly }: Order): BigNumber {
    if (!reduceOnly) return size
    const held = this.getAccount(owner).positions.get(coin)?.size ?? zero
    return held.isZero() || held.gt(0) === isBuy ? zero : BigNumber.min(size, held.abs())
  }

  private settle(
    order: Order,
    trade: Pick<Fill, 'price' | 'size' | 'time' | 'tid' | 'isLiquidation'> & { isTaker: boolean },
  ): void {
    const { price, size, time, tid, isTaker, isLiquidation } = trade
    const { owner, coin, isBuy, oid, cloid } = order
    order.size = order.size.minus(size)
    if (order.size.lte(0)) this.end(order, 'filled')
    if (owner === simulatedMaker) return
    const rate = new BigNumber(isTaker ? takerFee : makerFee).plus(order.builderFee ?? 0)
    const fee = size.times(price).times(rate).decimalPlaces(6)
    const result = applyTrade(this.getAccount(owner), { coin, isBuy, size, price, fee })
    const fill = { owner, coin, isBuy, price, size, fee, oid, tid, time, crossed: isTaker }
    this.params.onFill?.({ ...fill, ...result, isLiquidation, cloid })
    if (order.size.lte(0)) this.freeChildren(oid)
    this.dropOldClosings({ owner, coin, before: result.startPosition })
  }

  /** What waited for an order waits for its price from now on. */
  private freeChildren(oid: number): void {
    for (const order of this.waiting.values()) if (order.parent === oid) order.parent = undefined
  }

  /** What was to close a position must not close the next one, nor pass for its stop. */
  private dropOldClosings({ owner, coin, before }: Pick<Order, 'owner' | 'coin'> & { before: BigNumber }) {
    const held = this.getAccount(owner).positions.get(coin)
    if (held?.size.times(before).gte(0)) return
    for (const order of this.listOrders(owner)) {
      const isMeant = order.coin === coin && order.parent === undefined && order.reduceOnly
      // Whoever turns from long to short may have brought a stop for the short.
      if (isMeant && (!held || order.isBuy === before.lt(0))) this.end(order, 'canceled')
    }
  }

  private setOff(order: Order): void {
    const { owner, coin, group, size } = order
    this.waiting.delete(order.oid)
    this.params.onOrder?.(order, 'triggered')
    for (const other of this.waiting.values()) {
      if (group !== undefined && other.group === group) this.end(other, 'canceled')
    }
    const held = this.getAccount(owner).positions.get(coin)
    if (!held) return
    const whole = size.isZero() ? held.size.abs() : size
    this.take({ ...order, size: whole, trigger: undefined, tif: order.trigger?.isMarket ? 'Ioc' : 'Gtc' })
  }

  private end(order: Order, status: 'filled' | 'canceled'): void {
    this.waiting.delete(order.oid)
    this.getBook(order.coin).remove(order)
    if (order.owner !== simulatedMaker) this.params.onOrder?.(order, status)
    if (status !== 'canceled') return
    // What should have protected it has nothing to wait for.
    for (const child of this.waiting.values()) if (child.parent === order.oid) this.end(child, 'canceled')
  }

  private liquidate(): void {
    for (const [owner, account] of this.accounts) {
      const { crossValue, crossMaintenance } = measureAccount(account, this.markOf)
      for (const position of account.positions.values()) {
        const { margin, maintenance } = measurePosition(position, this.markOf(position.coin))
        const isLost =
          position.leverage.type === 'cross' ? crossValue.lt(crossMaintenance) : margin.lt(maintenance)
        if (isLost) this.closeByForce(owner, position)
      }
    }
  }

  private closeByForce(owner: string, { coin, size, leverage }: Position): void {
    const account = this.getAccount(owner)
    const { cash } = account
    for (const order of this.listOrders(owner)) if (order.coin === coin) this.end(order, 'canceled')
    const isBuy = size.lt(0)
    const order: Order = {
      oid: this.createId(),
      owner,
      coin,
      isBuy,
      // At any price: what it brings is all that is left.
      price: isBuy ? new BigNumber(1e12) : new BigNumber(1e-6),
      size: size.abs(),
      origSize: size.abs(),
      reduceOnly: true,
      tif: 'Ioc',
      timestamp: this.params.now(),
    }
    this.take(order, true)
    // A price may jump past what the margin covers: the rest is the exchange's loss, and nobody's debt.
    const isOnlyMargin = leverage.type === 'isolated'
    const hasCross = [...account.positions.values()].some((held) => held.leverage.type === 'cross')
    if (isOnlyMargin) account.cash = BigNumber.max(account.cash, cash)
    else if (!hasCross) account.cash = BigNumber.max(account.cash, 0)
  }
}
