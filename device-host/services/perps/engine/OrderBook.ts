import type { BigNumber } from 'bignumber.js'

type Resting = {
  oid: number
  owner: string
  isBuy: boolean
  price: BigNumber
  /** What is left of it. */
  size: BigNumber
}

/** One market's resting orders: the best price first, and of the same price the oldest. */
export class OrderBook<Order extends Resting> {
  private readonly bids: Order[] = []
  private readonly asks: Order[] = []

  private listOf = (isBuy: boolean) => (isBuy ? this.bids : this.asks)

  add(order: Order): void {
    const orders = this.listOf(order.isBuy)
    const isBehind = ({ price }: Order) => (order.isBuy ? price.lt(order.price) : price.gt(order.price))
    const at = orders.findIndex(isBehind)
    orders.splice(at === -1 ? orders.length : at, 0, order)
  }

  remove({ oid, isBuy }: Pick<Order, 'oid' | 'isBuy'>): void {
    const orders = this.listOf(isBuy)
    const at = orders.findIndex((order) => order.oid === oid)
    if (at !== -1) orders.splice(at, 1)
  }

  /** Whom an order of the other side meets first. */
  findBest({ isBuy, price }: Pick<Order, 'isBuy' | 'price'>): Order | undefined {
    const [best] = this.listOf(!isBuy)
    return best && (isBuy ? best.price.lte(price) : best.price.gte(price)) ? best : undefined
  }

  list(): readonly Order[] {
    return [...this.bids, ...this.asks]
  }

  /** Bids and asks by price, each rounded away from the middle where the book is grouped. */
  listLevels(round: (price: BigNumber, isBuy: boolean) => BigNumber = (price) => price) {
    return [this.bids, this.asks].map((orders) => {
      const levels = new Map<string, { px: string; sz: BigNumber; n: number }>()
      for (const { price, size, isBuy } of orders) {
        const px = round(price, isBuy).toFixed()
        const level = levels.get(px)
        levels.set(px, { px, sz: level ? level.sz.plus(size) : size, n: (level?.n ?? 0) + 1 })
      }
      return [...levels.values()].map((level) => ({ ...level, sz: level.sz.toFixed() }))
    })
  }
}
