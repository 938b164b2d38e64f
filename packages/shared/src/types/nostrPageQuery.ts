import type { NostrEventContent } from '../helpers/isNostrEvent'

/** What a site asks of a Nostr key, told apart by what it gives. Keys and hashes are hex. */
export type NostrRequest =
  | { event: NostrEventContent }
  | { sigHash: string }
  | { pubkey: string; plaintext: string }
  | { pubkey: string; ciphertext: string }

/** What the page for it is opened with. */
export type NostrPageQuery = NostrRequest & { walletId: string; accountId: string; networkId: string }
