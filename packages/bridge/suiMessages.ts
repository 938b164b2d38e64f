/** An account as a site sees it. */
export type SuiSiteAccount = {
  address: string
  /** Hex. */
  publicKey: string
  /** As sites name it, such as "sui:mainnet". */
  chain: string
}

/** What the wallet tells pages in the scope `sui`: the accounts that they may use now, on their network. */
export type SuiEvent = { method: 'wallet_events_accountChanged'; params: { accounts: SuiSiteAccount[] } }
