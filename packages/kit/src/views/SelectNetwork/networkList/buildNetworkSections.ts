import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { NetworkHit } from './createNetworkSearch'

export type NetworkSection = {
  title?: string
  data: NetworkHit[]
  /** Its networks are only shown. */
  isUnavailable?: boolean
  /** The user decides on the order. */
  draggable?: boolean
}

function groupByLetter(networks: ServerNetwork[]): NetworkSection[] {
  const groups: Record<string, ServerNetwork[]> = {}
  for (const network of networks) (groups[network.name.slice(0, 1).toUpperCase()] ??= []).push(network)
  return Object.entries(groups)
    .toSorted(([a], [b]) => a.charCodeAt(0) - b.charCodeAt(0))
    .map(([title, data]) => ({ title, data }))
}

/** The frequently used networks first, then the others by their first letters, test networks, and what can't be used. */
export function buildNetworkSections({
  mainnets,
  testnets,
  unavailable = [],
  frequentlyUsed = [],
  titles,
}: {
  mainnets: ServerNetwork[]
  testnets: ServerNetwork[]
  unavailable?: ServerNetwork[]
  frequentlyUsed?: ServerNetwork[]
  titles: { testnets: string; unavailable: string }
}): NetworkSection[] {
  const frequentIds = new Set(frequentlyUsed.map(({ id }) => id))
  const isOther = ({ id }: ServerNetwork) => !frequentIds.has(id)
  const sections: NetworkSection[] = [
    { data: frequentlyUsed, draggable: true },
    ...groupByLetter(mainnets.filter(isOther)),
    { title: titles.testnets, data: testnets.filter(isOther) },
    { title: titles.unavailable, data: unavailable, isUnavailable: true },
  ]
  return sections.filter(({ data }) => data.length > 0)
}
