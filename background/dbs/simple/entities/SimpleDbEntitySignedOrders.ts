import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbListEntity } from '../SimpleDbListEntity'
import { isSameOwner } from './SimpleDbEntitySwapConfigs'
import type { SwapOrderOwner } from './SimpleDbEntitySwapConfigs'

/** An order that was signed on this device, with what has been proved of it since. */
export type SignedOrder = {
  order: SwapLimitOrder
  owner: SwapOrderOwner
  /** At today's price: it stands among the swaps. */
  isSwap: boolean
  /** The provider has answered the owner's signature that it ends. */
  hasAnsweredEnd?: boolean
  /** Milliseconds: since then, the exchange's contract has counted it as filled. */
  filledAt?: number
  /** Nothing can become of it any more. */
  isOver?: boolean
}

export class SimpleDbEntitySignedOrders extends SimpleDbListEntity<SignedOrder> {
  readonly entityName = simpleDbEntityNames.signedOrders

  async getLimitOrders(of: SwapOrderOwner): Promise<SignedOrder[]> {
    const all = (await this.getRawData()) ?? []
    return all.filter(({ isSwap, owner }) => !isSwap && isSameOwner(owner, of))
  }

  async getOrders(): Promise<SwapLimitOrder[]> {
    return ((await this.getRawData()) ?? []).map(({ order }) => order)
  }

  async getOrder(orderId: string): Promise<SignedOrder | undefined> {
    return (await this.getRawData())?.find(({ order }) => order.orderId === orderId)
  }

  /** The same order, signed again, is still one. */
  async addOrder(signed: SignedOrder): Promise<void> {
    const { orderId } = signed.order
    await this.setRawData((all = []) =>
      all.some(({ order }) => order.orderId === orderId) ? undefined : [...all, signed],
    )
  }

  async updateOrder(orderId: string, changes: Partial<SignedOrder>): Promise<void> {
    await this.setRawData((all) =>
      all?.map((signed) => (signed.order.orderId === orderId ? { ...signed, ...changes } : signed)),
    )
  }

  async removeOrders(isMeant: (signed: SignedOrder) => boolean): Promise<void> {
    await this.setRawData((all) => all?.filter((signed) => !isMeant(signed)))
  }
}
