/*
 * Declares the staking events, split into a page scene for the user's choices and signing errors
 * and an order scene for changes to orders. All of them target the local log only. Each method
 * returns its argument unchanged, so whatever a caller puts into the object becomes part of the
 * payload.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal } from '../base'

class PageScene extends BaseScene {
  @LogToLocal() staking(event: { token: unknown; stakingProtocol: string }) {
    return event
  }

  @LogToLocal({ level: 'error' }) permitSignError(event: { error: string }) {
    return event
  }

  @LogToLocal() selectProvider(event: { network: string; stakeProvider: string }) {
    return event
  }

  @LogToLocal() selectAsset(event: { tokenSymbol: string }) {
    return event
  }
}

/**
 * A status change must name its transaction, while the status itself may be left out or have any
 * shape.
 */
type OrderStatus = { txId: string; status?: unknown }

class OrderScene extends BaseScene {
  @LogToLocal() addOrder(order: object) {
    return order
  }

  @LogToLocal() updateOrderStatus(order: OrderStatus) {
    return order
  }

  @LogToLocal() updateOrderStatusError(order: OrderStatus) {
    return order
  }

  @LogToLocal() updateOrderStatusByTxId(order: object) {
    return order
  }
}

export class StakingScope extends BaseScope {
  readonly scopeName = EScopeName.app
  readonly page = this.createScene('page', PageScene)
  readonly order = this.createScene('order', OrderScene)
}
