/*
 * Reserves the cloud sync scope, whose market scene adds no methods.
 */
import { BaseScene, BaseScope, EScopeName } from '../base'

class MarketScene extends BaseScene {}

export class CloudSyncScope extends BaseScope {
  readonly scopeName = EScopeName.cloudSync
  readonly market = this.createScene('market', MarketScene)
}
