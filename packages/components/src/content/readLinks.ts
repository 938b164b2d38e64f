type LinkedPart = { text: string; url?: string }

/** `<a href="…">…</a>`, or `[…](…)`. */
const link = /<a\s[^>]*?href=["']([^"']*)["'][^>]*>(.*?)<\/a>|\[([^\]]+)\]\(([^)\s]+)\)/gis

/** Cuts a text from a server into plain parts and links. */
export function readLinks(text: string): LinkedPart[] {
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
