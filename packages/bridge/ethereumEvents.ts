/** What the wallet tells pages in the scope `ethereum`. */
export type EthereumEvent =
  | { method: 'wallet_events_accountChanged'; params: { accounts: string[] } }
  | { method: 'metamask_chainChanged'; params: { chainId: string; networkVersion: string } }
