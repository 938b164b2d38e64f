import { encodeForUrl } from '@shared/links/encodeForUrl'

/** What people write about a token now: under its symbol, or with its contract. */
export function buildXSearchUrl({ symbol, address }: { symbol: string; address: string }): string {
  const query = symbol ? `($${symbol} OR ${address})` : address
  return `https://x.com/search?q=${encodeForUrl(query)}&src=typed_query&f=live`
}
