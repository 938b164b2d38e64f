import { decodeDataText } from './readDataAddress'

type Part = { name?: string; children: Part[]; repeated: string[] }

/** What a page draws at once. */
const mostRepeats = 1000

const tags = /<(\/?)(?:[\w-]+:)?([\w-]+)((?:[^<>"']|"[^"<]*"|'[^'<]*')*)>/g
const hidden = /<!--[\s\S]*?(?:-->|$)|<!\[CDATA\[[\s\S]*?(?:\]\]>|$)/g
/** These repeat a part, or can change which one is repeated. */
const repeating = ['use', 'set', 'animate']

const readParts = (drawing: string): Part[] => {
  const parts: Part[] = []
  const open: Part[] = []
  for (const [, end, tag = '', settings = ''] of drawing.replaceAll(hidden, '').matchAll(tags)) {
    if (end) open.pop()
    else {
      const name = /\sid\s*=\s*["']([^"']*)/.exec(settings)?.[1]
      const repeated = repeating.includes(tag)
        ? [...settings.matchAll(/#([^\s"';)]+)/g)].map(([, to = '']) => to)
        : []
      const part = { name, children: [], repeated }
      parts.push(part)
      open.at(-1)?.children.push(part)
      if (!settings.endsWith('/')) open.push(part)
    }
  }
  return parts
}

/**
 * Whether a page can show a picture that anybody may have sent. Drawings can repeat parts that repeat others: a few lines
 * of them hold up the whole wallet for ever.
 */
export const checkIsDrawable = (picture: string): boolean => {
  const [, parameters, text = ''] = /^data:image\/svg([^,]*),(.*)$/is.exec(picture) ?? []
  if (parameters === undefined) return true
  const drawing = decodeDataText({ text, isBase64: /;\s*base64\s*$/i.test(parameters) })
  // Names can be written in other ways, too, which nobody does who has nothing to hide.
  if (/(?:id|href)\s*=\s*["'][^"'<]*&/.test(drawing)) return false
  const parts = readParts(drawing)
  const byName = new Map(parts.map((part) => [part.name, part]))
  const waiting = parts.slice(0, 1)
  let left = parts.length + mostRepeats
  for (let part = waiting.pop(); part && left > 0; part = waiting.pop()) {
    left -= 1
    waiting.push(...part.children, ...part.repeated.flatMap((name) => byName.get(name) ?? []))
  }
  return parts.length > 0 && left > 0
}
