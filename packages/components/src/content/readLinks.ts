type LinkedPart = { text: string; url?: string }

/** Links are looked for from each bracket to the end. */
const longestText = 5000

/** `<a href="…">…</a>`, or `[…](…)`. */
const link = /<a\s[^>]*?href=["']([^"']*)["'][^>]*>(.*?)<\/a>|\[([^\]]+)\]\(([^)\s]+)\)/gis

/** Cuts a text from a server into plain parts and links. A long one has none. */
export function readLinks(text: string): LinkedPart[] {
  if (text.length > longestText) return [{ text }]
  const parts: LinkedPart[] = []
  let end = 0
  for (const found of text.matchAll(link)) {
    const [whole, href, label, markdownLabel, address] = found
    parts.push({ text: text.slice(end, found.index) })
    parts.push({ text: label ?? markdownLabel ?? '', url: href ?? address })
    end = found.index + whole.length
  }
  return [...parts, { text: text.slice(end) }].filter((part) => part.text)
}
