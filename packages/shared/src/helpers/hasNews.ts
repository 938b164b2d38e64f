/** Whether the next part of a list holds anything that isn't known. After one that doesn't there would be no end. */
export function hasNews(part: readonly unknown[], known: readonly unknown[]): boolean {
  const texts = new Set(known.map((item) => JSON.stringify(item)))
  return part.some((item) => !texts.has(JSON.stringify(item)))
}
