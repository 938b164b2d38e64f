import type { PlainBridgeError } from './bridgeErrors'

export enum IJsBridgeMessageTypes {
  REQUEST = 'REQUEST',
  RESPONSE = 'RESPONSE',
}

/** What crosses a bridge. */
export type JsBridgeMessage = {
  /** A response has its request's. A request that expects no answer has none. */
  id?: number
  type: IJsBridgeMessageTypes
  scope?: string
  data?: unknown
  error?: PlainBridgeError
  /** The sender's own word. Whoever receives it puts what the transport knows in its place. */
  origin?: string
  /** The origin that it is for. */
  peerOrigin?: string
  /** Tells the other ends of a transport apart, such as two pages of a site that follow each other in a frame. */
  remoteId?: string
}

/** A request as its receiver sees it. */
export type JsBridgeRequest = Omit<JsBridgeMessage, 'error' | 'peerOrigin'> & {
  /** From the wallet's own pages. */
  internal: boolean
  /** When it came in. */
  created: number
}

/** Aborts, with the error for the site as its reason, as soon as nobody waits for the answer any more. */
export type AwaitedRequest = JsBridgeRequest & { signal: AbortSignal }

/** What a provider tells the pages of its scope. */
export type ProviderEvent = { method: string; params?: unknown }

/** One for all, or one made for each page's origin. */
export type ProviderEventMessage =
  | ProviderEvent
  | ((page: { origin: string }) => ProviderEvent | Promise<ProviderEvent>)
