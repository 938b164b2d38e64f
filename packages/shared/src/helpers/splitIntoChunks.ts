/** In their order; the last one may be shorter. */
export function splitIntoChunks<Item>({ items, size }: { items: readonly Item[]; size: number }): Item[][] {
  return Array.from({ length: Math.ceil(items.length / size) }, (_, index) =>
    items.slice(index * size, (index + 1) * size),
  )
}
