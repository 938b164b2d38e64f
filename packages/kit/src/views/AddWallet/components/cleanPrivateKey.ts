/** A copied key may come with the line breaks of its page. One that is written in words keeps the gaps between them. */
export function cleanPrivateKey(typed: string): string {
  const parts = typed.trim().split(/\s+/)
  const isInWords = parts.length >= 12 && parts.every((part) => /^[a-z]+$/i.test(part))
  return parts.join(isInWords ? ' ' : '')
}
