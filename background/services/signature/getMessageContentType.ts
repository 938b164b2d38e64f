/** A number or a text is no more readable for being JSON. */
export function getMessageContentType(message: string): 'json' | 'text' {
  try {
    return typeof JSON.parse(message) === 'object' ? 'json' : 'text'
  } catch {
    return 'text'
  }
}
