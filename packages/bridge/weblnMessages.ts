/** What the wallet tells pages in the scope `webln`. */
export type WeblnEvent = { method: 'wallet_events_accountChanged'; params: { accounts?: undefined } }
