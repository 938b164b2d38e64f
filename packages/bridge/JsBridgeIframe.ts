import { isFrameEnvelope, type FrameEnvelope } from './frameEnvelope'
import { JsBridgeBase, type JsBridgeConfig } from './JsBridgeBase'

type FrameConfig = JsBridgeConfig & {
  channel: string
  selfFrameName: string
  remoteFrameName: string
  remoteFrame: Window
  /** Where the remote frame's page has to come from, `*` for anywhere. */
  targetOrigin?: string
}

let isListening = false

/** One frame bridge in a page hears messages. `false` lets the next one that is made hear them, too. */
export const setPostMessageListenerFlag = (value: boolean): void => {
  isListening = value
}

/** Talks to the page in another window, and to no other one. */
export class JsBridgeIframe extends JsBridgeBase {
  private readonly frame: FrameConfig
  private readonly targetOrigin: string

  constructor(config: FrameConfig) {
    super({ ...config, sendAsString: false })
    this.isInjected = true
    this.frame = config
    this.targetOrigin = config.targetOrigin ?? window.location.origin
    if (isListening) return
    isListening = true
    window.addEventListener('message', this.listener)
  }

  override close(): void {
    super.close()
    window.removeEventListener('message', this.listener)
  }

  /** Also for what is no message of a bridge. */
  sendPayload(payload: unknown): void {
    const { channel, selfFrameName, remoteFrame } = this.frame
    const envelope: FrameEnvelope = { channel, frameName: selfFrameName, payload, direction: '' }
    remoteFrame.postMessage(envelope, this.targetOrigin)
  }

  private readonly listener = ({ data, source, origin }: MessageEvent<unknown>): void => {
    const { channel, remoteFrameName, remoteFrame } = this.frame
    if (source !== remoteFrame || (this.targetOrigin !== '*' && origin !== this.targetOrigin)) return
    if (isFrameEnvelope(data, { channel, frameName: remoteFrameName })) this.hear(data.payload)
  }
}
