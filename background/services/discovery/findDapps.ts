import { buildFuse } from '@shared/helpers/buildFuse'
import { urlHelpers } from '@shared/links/urlHelpers'
import type { DappItem } from '@shared/types/dappItem'

type FoundDapp = DappItem & { isExactUrl?: true }

/** Those at the typed address, then those that fit the text, best first. */
export function findDapps({ dapps, text }: { dapps: DappItem[]; text: string }): FoundDapp[] {
  const typed = text.trim().toLowerCase()
  if (!typed) return []
  const host = urlHelpers.getHostNameFromUrl({ url: urlHelpers.validateUrl(typed) })
  // Words lead to the search engine, which isn't what was typed.
  const isThere = (dapp: DappItem) => typed.includes(host) && host === urlHelpers.getHostNameFromUrl(dapp)
  const found = buildFuse(dapps, { keys: ['name', 'url'] }).search(typed)
  return [
    ...dapps.filter(isThere).map((dapp) => ({ ...dapp, isExactUrl: true as const })),
    ...found.map(({ item }) => item).filter((dapp) => !isThere(dapp)),
  ]
}
