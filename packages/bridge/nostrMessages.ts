/** What the wallet tells pages in the scope `nostr`. */
export type NostrEvent = { method: 'wallet_events_accountChanged'; params: { accounts?: undefined } }
