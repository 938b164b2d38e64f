import type { EarnProductQuery } from '@shared/types/earn'

const longestHref = 2000

/** The server writes a product's page as ".../defi/staking/SYMBOL/PROVIDER?networkId=...&vault=...". */
export function readProductHref(href: string): EarnProductQuery | undefined {
  if (href.length > longestHref) return undefined
  const [path = '', query] = href.split('?')
  const [, symbol, provider] = /\/defi\/staking\/(?:.*\/)?([^/]+)\/([^/]+)\/?$/.exec(path) ?? []
  const params = new URLSearchParams(query)
  const networkId = params.get('networkId')
  if (!symbol || !provider || !networkId) return undefined
  return { networkId, symbol, provider, vault: params.get('vault') ?? undefined }
}
