/** An account as a site sees it. */
export type TonSiteAccount = {
  /** In the raw form. */
  address: string
  network: string
  /** Hex. */
  publicKey: string
  /** What brings the account's contract to the network: a bag of cells in base64. */
  walletStateInit: string
}

/** Proves to a site whose account it is. */
export type TonProof = {
  /** Base64. */
  signature: string
  /** In seconds. */
  timestamp: number
  domain: { lengthBytes: number; value: string }
}

/** The main network's name in TON Connect. Sites are told no other one. */
export const tonMainNetwork = '-239'

/** What the wallet can do, as TON Connect describes it. */
export const tonDevice = {
  appName: 'Kelvra',
  maxProtocolVersion: 4,
  features: [{ name: 'SendTransaction' as const, maxMessages: 4 }],
}

export type TonDevice = typeof tonDevice & { appVersion: string }

/** What the wallet tells pages in the scope `ton`. The parameters are missing for a site that isn't connected. */
export type TonEvent =
  | { method: 'wallet_events_accountChanged'; params?: TonSiteAccount }
  | { method: 'wallet_events_networkChange'; params?: string }
