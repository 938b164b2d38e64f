// Lists that the user orders are shown by ascending `sortIndex`. The random parts keep two devices,
// which add an item each before they meet, from giving both the same place.

type Sortable = { sortIndex?: number }

const firstIndex = 1000

/** For an item between two others; one of them is missing at an end of the list. */
function buildNewSortIndex({
  target,
  prev,
  next,
}: {
  target?: Sortable
  prev?: Sortable
  next?: Sortable
}): number {
  const base = target?.sortIndex ?? firstIndex + Math.random()
  if (prev && !next) return (prev.sortIndex ?? base) + 1 + Math.random()
  if (next && !prev) return (next.sortIndex ?? base) - 1 - Math.random()
  return ((prev?.sortIndex ?? base - 1) + (next?.sortIndex ?? base + 1)) / 2
}

/** Changes the items themselves. */
function fillingMissingSortIndex<Item extends Sortable>({ items }: { items: Item[] }): { items: Item[] } {
  for (const [position, item] of items.entries()) item.sortIndex ??= position + Math.random()
  return { items }
}

/** New items go after the old ones. Changes the items themselves. */
function fillingSaveItemsSortIndex<Item extends Sortable>({
  oldList,
  saveItems,
}: {
  oldList: Item[]
  saveItems: Item[]
}): Item[] {
  if (oldList.length > 0 && [oldList[0], oldList.at(-1)].some((item) => item?.sortIndex === undefined)) {
    fillingMissingSortIndex({ items: oldList })
  }
  const last = oldList.at(-1)?.sortIndex ?? firstIndex + Math.random()
  for (const [position, item] of saveItems.entries()) item.sortIndex ??= last + position + 1 + Math.random()
  return saveItems
}

/** A saved item takes the place of an old one for which `uniqByFn` gives the same. */
function buildSortedList<Item extends Sortable>({
  oldList,
  saveItems,
  uniqByFn,
}: {
  oldList: Item[]
  saveItems: Item[]
  uniqByFn: (item: Item) => unknown
}): Item[] {
  const unique = new Map<unknown, Item>()
  for (const item of [...fillingSaveItemsSortIndex({ oldList, saveItems }), ...oldList]) {
    const key = uniqByFn(item)
    if (!unique.has(key)) unique.set(key, item)
  }
  return [...unique.values()].toSorted((a, b) => (a.sortIndex ?? 0) - (b.sortIndex ?? 0))
}

/** The list with a place for every item. Nothing when each has one. */
function buildFilledList<Item extends Sortable>(list: Item[]): Item[] | undefined {
  if (!list.some(({ sortIndex }) => sortIndex === undefined)) return undefined
  const { items } = fillingMissingSortIndex({ items: structuredClone(list) })
  return items.toSorted((a, b) => (a.sortIndex ?? 0) - (b.sortIndex ?? 0))
}

export const sortIndexUtils = {
  buildNewSortIndex,
  fillingMissingSortIndex,
  fillingSaveItemsSortIndex,
  buildSortedList,
  buildFilledList,
}
