import type { PeerCheck } from './peerCheck'

/** What a site asks of one of the injected providers, in its page or through WalletConnect. */
export type DappRequest = {
  /** Of the message that carried it. */
  id?: number
  origin: string
  scope: string
  data: { method: string; params?: unknown }
  isWalletConnectRequest?: boolean
  /** Which one a read is for, where that needn't be the connection's. */
  networkId?: string
  /** Of a site that asks through WalletConnect. */
  peerCheck?: PeerCheck
  /** Of one that outlives the app, which may be closed before the site hears what was paid. */
  paymentId?: string
  /** From one of the wallet's own pages. */
  internal?: boolean
  /** Aborts when nobody waits for the answer any more, with the error for the site as its reason. */
  signal?: AbortSignal
  /** Whether the user has the site in front. Missing for sites outside of the wallet. */
  checkIsSeen?: () => boolean
}
