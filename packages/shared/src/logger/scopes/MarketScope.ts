/*
 * Sets up the market scope with a token scene that adds no methods.
 */
import { BaseScene, BaseScope, EScopeName } from '../base'

class TokenScene extends BaseScene {}

export class MarketScope extends BaseScope {
  readonly scopeName = EScopeName.token
  readonly token = this.createScene('token', TokenScene)
}
