/*
 * Hands each message straight to the other bridge's receive, within the same call, so what that
 * one throws comes back to the sender and rejects its request. Messages still travel as JSON text,
 * so the sides share no objects. Each side needs setRemote before it can send.
 */
import { JsBridgeBase, type JsBridgeConfig } from './JsBridgeBase'
import type { JsBridgeMessage } from './messages'

/** Two of them, each the other's remote, talk within one script. */
export class JsBridgeSimple extends JsBridgeBase {
  private remote?: JsBridgeBase

  constructor(config?: JsBridgeConfig) {
    super({ ...config, sendAsString: true })
    // The remote passes on no sender, and without this flag receive would refuse a message that
    // has no origin.
    this.isInjected = true
    // The base constructor has already planned a first sweep. It finds 0 when it fires and plans
    // no other.
    this.callbacksExpireTimeout = 0
  }

  setRemote(remote: JsBridgeBase): void {
    this.remote = remote
  }

  sendPayload(payload: string | JsBridgeMessage): void {
    if (!this.remote) throw new Error('JsBridgeSimple ERROR: remote not set.')
    this.remote.receive(payload)
  }
}
