/**
 * Checks values of unknown shape, such as parsed JSON, before their fields are used.
 */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

export const readFields = (value: unknown): Record<string, unknown> => {
  // Arrays pass here, unlike in isRecord, and come out with their indexes as names.
  if (typeof value !== 'object' || value === null) throw new TypeError('A record is missing')
  return { ...value }
}

export const readText = (fields: Record<string, unknown>, name: string): string => {
  const value = fields[name]
  if (typeof value !== 'string') throw new TypeError(`${name} must be a text`)
  return value
}
