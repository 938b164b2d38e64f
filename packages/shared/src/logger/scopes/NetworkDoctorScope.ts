/*
 * Opens the network doctor scope, whose log scene takes its methods unchanged from TextScene.
 */
import { BaseScope, EScopeName } from '../base'
import { TextScene } from './TextScene'

class LogScene extends TextScene {}

export class NetworkDoctorScope extends BaseScope {
  readonly scopeName = EScopeName.networkDoctor
  readonly log = this.createScene('log', LogScene)
}
