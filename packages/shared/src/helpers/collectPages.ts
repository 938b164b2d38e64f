/**
 * All of a list that comes page by page. What is there twice counts once, and a page with nothing new is the last one:
 * whoever never says so, or gives the first page again and again, would be asked without an end.
 */
export async function collectPages<Item, Cursor>({
  fetchPage,
  keyOf,
}: {
  fetchPage: (cursor?: Cursor) => Promise<{ items: readonly Item[]; next?: Cursor }>
  keyOf: (item: Item) => string
}): Promise<Item[]> {
  const found = new Map<string, Item>()
  let cursor: Cursor | undefined
  for (;;) {
    const { items, next } = await fetchPage(cursor)
    const known = found.size
    for (const item of items) found.set(keyOf(item), item)
    if (!next || found.size === known) return [...found.values()]
    cursor = next
  }
}
