/** What the wallet tells pages in the scope `btc`. */
export type BtcEvent =
  | { method: 'wallet_events_accountChanged'; params: { accounts: string[] } }
  | { method: 'wallet_events_networkChanged'; params: string }
