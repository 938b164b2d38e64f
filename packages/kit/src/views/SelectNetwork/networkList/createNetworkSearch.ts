import type { TextMatch } from '@components/index'
import { buildBaseFuse } from '@shared/helpers/buildFuse'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** `titleMatch` tells where the search has hit the name. */
export type NetworkHit = ServerNetwork & { titleMatch?: TextMatch }

export type NetworkSearch = (query: string) => NetworkHit[]

/** Families that have a name of their own beside those of their networks. */
const families = new Set(['evm', 'dot', 'cosmos'])

/** Finds networks by the start or a part of their name, by their whole symbol or short name, and by family. */
export function createNetworkSearch(networks: readonly ServerNetwork[]): NetworkSearch {
  const fuse = buildBaseFuse(networks, { keys: ['name', 'impl', 'symbol', 'shortname'] })
  const symbols = new Set(networks.map(({ symbol }) => symbol.toLowerCase()))
  const shortNames = new Set(networks.map(({ shortname }) => shortname.toLowerCase()))
  return (query) => {
    // Quotes keep several words together, and "|" would part them.
    const text = query.replaceAll(/["|]/g, ' ').trim()
    if (!text) return []
    const lower = text.toLowerCase()
    const is = `="${text}"`
    const hits = fuse.search({
      $or: [
        { name: `^"${text}"` },
        { name: `'"${text}"` },
        ...(families.has(lower) ? [{ impl: is }] : []),
        ...(symbols.has(lower) ? [{ symbol: is }] : []),
        ...(shortNames.has(lower) ? [{ shortname: is }] : []),
      ],
    })
    return hits.map(({ item, matches = [] }) => ({
      ...item,
      titleMatch: matches.find(({ key }) => key === 'name'),
    }))
  }
}
