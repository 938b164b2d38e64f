/** Whether the browser's tools find the text on the page, or in what React keeps of the page. */
export function isInMemory(text: string): boolean {
  const seen = new Set<unknown>([window, document])
  const rest: unknown[] = [...document.body.querySelectorAll('*')]
  while (rest.length > 0) {
    const item = rest.pop()
    if (typeof item === 'string' && item.includes(text)) return true
    if (typeof item !== 'object' || item === null || seen.has(item)) continue
    seen.add(item)
    if (item instanceof Map || item instanceof Set) rest.push(...[...item].flat())
    for (const [key, { value }] of Object.entries(Object.getOwnPropertyDescriptors(item))) {
      if (!(item instanceof Node) || key.startsWith('__react')) rest.push(value)
    }
  }
  return document.body.innerHTML.includes(text)
}
