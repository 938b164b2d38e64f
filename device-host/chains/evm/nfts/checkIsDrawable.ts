import { measurePicture } from './measurePicture'

type Part = { name?: string; children: Part[]; repeated: string[] }

/** What a page draws at once. */
const mostRepeats = 1000
/** Of one picture. A page may have a hundred. */
const mostPixels = 2048 * 2048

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

/** Drawings can repeat parts that repeat others: a few lines of them hold up the whole wallet for ever. */
function repeatsTooMuch(drawing: string): boolean {
  // Names can be written in other ways, too, which nobody does who has nothing to hide.
  if (/<!ENTITY|(?:id|href|src)\s*=\s*["'][^"'<]*&/.test(drawing)) return true
  const parts = readParts(drawing)
  const byName = new Map(parts.map((part) => [part.name, part]))
  const waiting = parts.slice(0, 1)
  let left = parts.length + mostRepeats
  for (let part = waiting.pop(); part && left > 0; part = waiting.pop()) {
    left -= 1
    waiting.push(...part.children, ...part.repeated.flatMap((name) => byName.get(name) ?? []))
  }
  return parts.length === 0 || left <= 0
}

/** As browsers read it: whatever isn't written as "%" and two digits stays. */
function decodeFile({ text, isBase64 }: { text: string; isBase64: boolean }): Buffer {
  const written = Buffer.from(text).toString('latin1')
  const plain = written.replaceAll(/%([\da-f]{2})/gi, (_, digits: string) =>
    String.fromCharCode(Number.parseInt(digits, 16)),
  )
  return Buffer.from(plain, isBase64 ? 'base64' : 'latin1')
}

/** With those inside it. */
function countPixels(picture: string): number {
  const [, parameters, text = ''] = /^data:([^,]*),(.*)$/is.exec(picture) ?? []
  if (parameters === undefined) return Infinity
  const file = decodeFile({ text, isBase64: /;\s*base64\s*$/i.test(parameters) })
  if (!/^\s*image\/svg/i.test(parameters)) return measurePicture(file)
  // Other alphabets than that of the web begin with these, and hide what is drawn.
  if (file.includes(0) || file.includes(0x1b)) return Infinity
  const drawing = file.toString()
  if (repeatsTooMuch(drawing)) return Infinity
  const inner = [...drawing.matchAll(/["'(]\s*(data:[^"'<>()]*)/gi)].map(([, address = '']) => address)
  return inner.reduce((sum, address) => sum + countPixels(address), 0)
}

/** Whether a page can show a picture that anybody may have sent. A small file can fill a phone's whole memory. */
export const checkIsDrawable = (picture: string): boolean => countPixels(picture) <= mostPixels
