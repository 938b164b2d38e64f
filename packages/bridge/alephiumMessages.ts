/** An account as a site sees it. */
export type AlephiumSiteAccount = {
  keyType: 'default'
  address: string
  /** Hex. */
  publicKey: string
  /** Which part of the network its coins are in. */
  group: number
}

/** What the wallet tells pages in the scope `alephium`. */
export type AlephiumEvent = {
  method: 'wallet_events_accountChanged'
  params: { account?: AlephiumSiteAccount }
}
