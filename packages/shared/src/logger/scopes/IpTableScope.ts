/*
 * Opens the IP table scope, whose request scene takes its methods unchanged from TextScene.
 */
import { BaseScope, EScopeName } from '../base'
import { TextScene } from './TextScene'

class RequestScene extends TextScene {}

export class IpTableScope extends BaseScope {
  readonly scopeName = EScopeName.ipTable
  readonly request = this.createScene('request', RequestScene)
}
