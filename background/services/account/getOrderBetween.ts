/** Without the one before it, an item moves to the top; without the one after it, right behind the one before. */
export function getOrderBetween({ start = 0, end = start + 1 }: { start?: number; end?: number }): number {
  return (start + end) / 2
}
