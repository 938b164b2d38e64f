import type { PeerCheck } from './peerCheck'

/** Who waits for the answer of a dapp request page. */
export type DappSourceInfo = {
  /** Under this id the request waits. */
  id: number
  origin: string
  hostname: string
  /** The injected provider that was asked. */
  scope: string
  data: { method: string; params?: unknown }
  isWalletConnectRequest: boolean
  /** Of a site that asks through WalletConnect. */
  peerCheck?: PeerCheck
  /** What is paid for the request has this `uuid`. */
  paymentId?: string
  /** The user has just refused the same site. */
  isInsisting?: boolean
}
