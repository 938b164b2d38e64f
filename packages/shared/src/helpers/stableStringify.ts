type Replacer = (key: string, value: unknown) => unknown

/** JSON text that is equal for equal values, whatever the order of their keys. Big integers become decimal texts. */
export function stableStringify(value: unknown, replacer?: Replacer, indentation?: number | string): string {
  // One copy for each object, so that a value that contains itself is still noticed.
  const sortedCopies = new Map<object, object>()

  const sortKeys = (object: object): object => {
    const known = sortedCopies.get(object)
    if (known) return known
    const copy = Object.fromEntries(Object.entries(object).toSorted(([a], [b]) => (a < b ? -1 : 1)))
    sortedCopies.set(object, copy)
    return copy
  }

  const convert = (key: string, original: unknown): unknown => {
    const member = replacer ? replacer(key, original) : original
    if (typeof member === 'bigint') return member.toString()
    return typeof member === 'object' && member !== null && !Array.isArray(member) ? sortKeys(member) : member
  }

  // Nothing comes of a function or of no value at all.
  return JSON.stringify(value, convert, indentation) ?? ''
}
