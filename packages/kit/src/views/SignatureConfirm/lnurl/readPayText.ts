/** What a pay service says that is paid for. */
export function readPayText(metadata = ''): string {
  try {
    const entries: unknown = JSON.parse(metadata)
    const texts = Array.isArray(entries) ? entries.filter(Array.isArray) : []
    const text: unknown = texts.find(([type]) => type === 'text/plain')?.[1]
    return typeof text === 'string' ? text : ''
  } catch {
    return ''
  }
}
