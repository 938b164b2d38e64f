/** Where a site's own library asks the network. All four are the same address. */
export type TronNodes = Record<'fullHost' | 'fullNode' | 'solidityNode' | 'eventServer', string>

/** What the wallet tells pages in the scope `tron`. */
export type TronEvent =
  | { method: 'wallet_events_accountChanged'; params: { accounts: string[] } }
  | { method: 'wallet_events_nodesChanged'; params: { nodes: TronNodes; chainId: string } }
