/** An account as a site sees it. */
export type NeoSiteAccount = { address: string; label: string }

/** What the wallet tells pages in the scope `neo`. The address is empty for a site that isn't connected. */
export type NeoEvent = {
  method: 'wallet_events_accountChanged'
  params: { accounts: { address: string } }
}

/** By which sites know what went wrong, beside the words. */
export type NeoDApiError = { type: string; description: string; data: unknown }
