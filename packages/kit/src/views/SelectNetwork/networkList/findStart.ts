import type { NetworkSection } from './buildNetworkSections'

/** Rows that a list shows at once on a small phone, and those above the one that it opens at. */
const shownRows = 8
const rowsAbove = 3

/** The row that a list opens at, headers counted: the top, unless the chosen network would be out of sight there. */
export function findStart({
  sections,
  networkId,
}: {
  sections: NetworkSection[]
  networkId?: string
}): number {
  const rows = sections.flatMap(({ data }) => [undefined, ...data.map(({ id }) => id)])
  const chosen = networkId ? rows.indexOf(networkId) : -1
  return chosen < shownRows ? 0 : chosen - rowsAbove
}
