/** What the wallet tells pages in the scope `conflux`. */
export type ConfluxEvent =
  | { method: 'wallet_events_accountChanged'; params: { accounts: string[] } }
  | { method: 'wallet_events_chainChanged'; params: { chainId: string; networkId: string } }
