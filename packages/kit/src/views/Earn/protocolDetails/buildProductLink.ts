/*
 * Builds the web address of a product from its network, symbol and provider; the vault isn't part
 * of it.
 */
import { WEB_APP_URL } from '@shared/constants/buildSettings'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { EarnProductQuery } from '@shared/types/earn'

/** What `EarnNetworkUtils` and `earnHelpers` read again. */
export function buildProductLink({ networkId, symbol, provider }: EarnProductQuery): string {
  const network = networkHelpers.getNetworkShortCode({ networkId }) ?? networkId
  // "My Pool" becomes "my-pool". Encoding each part keeps a slash within a symbol from adding a
  // path segment.
  const parts = [network, symbol, provider.replaceAll(' ', '-')].map((part) =>
    encodeURIComponent(part.toLowerCase()),
  )
  return `${WEB_APP_URL}/earn/${parts.join('/')}`
}
