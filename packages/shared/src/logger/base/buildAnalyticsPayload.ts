/** Records give their own fields, anything else a field named by its position; a later one wins. */
export function buildAnalyticsPayload(values: readonly unknown[]): Record<string, unknown> {
  const parts = values.map((value, index) => {
    if (!value) return {}
    return typeof value === 'object' && !Array.isArray(value) ? value : { [index]: value }
  })
  return Object.assign({}, ...parts)
}
