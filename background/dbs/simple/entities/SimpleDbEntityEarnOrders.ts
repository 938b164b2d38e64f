import type { EarnOrder } from '@shared/types/earn'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbListEntity } from '../SimpleDbListEntity'

/** An earn order that a payment of this device carries out, and what the server has heard of it. */
export type KeptEarnOrder = EarnOrder & {
  accountId: string
  accountAddress: string
  xpub?: string
  /** The transaction that the server was last told of. */
  reportedTxId?: string
}

export class SimpleDbEntityEarnOrders extends SimpleDbListEntity<KeptEarnOrder> {
  readonly entityName = simpleDbEntityNames.earnOrders

  async getOrders(): Promise<KeptEarnOrder[]> {
    return (await this.getRawData()) ?? []
  }

  async addOrder(order: KeptEarnOrder): Promise<void> {
    await this.setRawData((orders = []) =>
      orders.some(({ orderId }) => orderId === order.orderId) ? undefined : [...orders, order],
    )
  }

  async updateOrder(changed: KeptEarnOrder): Promise<void> {
    await this.setRawData((orders) =>
      orders?.map((order) => (order.orderId === changed.orderId ? changed : order)),
    )
  }

  async removeOrders(isMeant: (order: KeptEarnOrder) => boolean): Promise<void> {
    await this.setRawData((orders) => orders?.filter((order) => !isMeant(order)))
  }
}
