/**
 * Whether a value of typed data means what it says. The library takes any text for true, "false" among them, and a
 * blank one for 0.
 */
export function isReadableAs({ type, value }: { type: string; value?: unknown }): boolean {
  if (Array.isArray(value)) return value.every((item: unknown) => isReadableAs({ type, value: item }))
  if (type.startsWith('bool')) return typeof value === 'boolean'
  const isNumberText = /^u?int/.test(type) && typeof value === 'string'
  return !isNumberText || /^-?(\d+|0x[0-9a-f]+)$/i.test(value)
}
