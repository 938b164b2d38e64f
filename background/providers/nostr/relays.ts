const addresses = [
  'wss://relay.damus.io',
  'wss://relay.primal.net',
  'wss://relay.snort.social',
  'wss://relay.nostr.net',
  'wss://relay.mostr.pub',
  'wss://nos.lol',
  'wss://nostr.mom',
  'wss://nostr.oxtr.dev',
  'wss://nostr.bitcoiner.social',
  'wss://offchain.pub',
]

/** Where sites find and publish the user's events, as long as they know nothing better. */
export const relays = Object.fromEntries(addresses.map((address) => [address, { read: true, write: true }]))
