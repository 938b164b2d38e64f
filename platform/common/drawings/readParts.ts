/**
 * Turns the text of a drawing into a flat list of its parts, each linked to the one around it and
 * to those inside. Comments, CDATA and processing instructions are taken out or escaped first, so
 * that the text can then be cut at every "<". A stack of open parts gives each new one its place,
 * and entities count from their declaration onwards. Input beyond the limits or the accepted forms
 * ends in refuse, which throws.
 */
export type Setting = { property: string; value: string }
export type Part = {
  tag: string
  settings: Setting[]
  above?: Part
  children: Part[]
  /** How many letters are drawn. */
  letters: number
  css: string
}

export const mostParts = 20_000
const deepest = 300

const hidden = /<!--[^]*?(?:-->|$)|<!\[CDATA\[([^]*?)(?:\]\]>|$)|<\?[^]*?(?:\?>|$)/g

const texts = new Set(['text', 'foreignObject'])
const isInText = (part?: Part): boolean =>
  Boolean(part) && (texts.has(part?.tag ?? '') || isInText(part?.above))

export const refuse = (): never => {
  throw new RangeError('The drawing would hold up the page')
}

/** Names for texts, as older programs write them. None may stand for parts, or for another one. */
const readEntity = (declaration: string): [name: string, text: string] => {
  const found = /^!ENTITY\s+([^\s%]+)\s+(?:"([^"&%#]*)"|'([^'&%#]*)')\s*>/.exec(declaration) ?? refuse()
  return [found[1] ?? '', found[2] ?? found[3] ?? '']
}

/** Settings that no part shows: programs write only the names of formats there. */
const checkDefaults = (declaration: string) => {
  const texts = declaration.split(/["']/).filter((_, at) => at % 2 === 1)
  if (texts.some((text) => !text.startsWith('http') || text.includes('#'))) refuse()
}

/** What is drawn, from the outside in. Its first one has all others within it. */
export const readParts = (drawing: string): Part[] => {
  // They belong into no drawing, and tell another alphabet.
  if (drawing.includes('\0') || drawing.includes('\u001b')) refuse()
  const text = drawing.replaceAll(hidden, (found, content = '') => {
    if (found.startsWith('<?xml-stylesheet') && /[#&]|data:/i.test(found)) refuse()
    // Only CDATA has content here; the others leave nothing behind. "&" goes first, or the one in
    // a new "&lt;" would be escaped again: "a<b" becomes "a&lt;b", and decode turns it back.
    return content.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
  })
  const entities = new Map(Object.entries({ lt: '<', gt: '>', amp: '&', quot: '"', apos: "'" }))
  const decode = (written: string) =>
    written.replaceAll(/&([^&;\s]{1,99});/g, (whole, name: string) =>
      name.startsWith('#')
        ? String.fromCodePoint(Number(name.replace(/^#(x?)/, (_, x) => (x ? '0x' : ''))))
        : (entities.get(name) ?? whole),
    )

  const parts: Part[] = []
  const open: Part[] = []
  for (const piece of text.split('<').slice(1)) {
    if (piece.startsWith('!')) {
      if (piece.startsWith('!ENTITY')) entities.set(...readEntity(piece))
      if (piece.startsWith('!ATTLIST')) checkDefaults(piece)
      continue
    }
    const [name = ''] = piece.split(/[\s/>]/, 1)
    const settings: Setting[] = []
    let end = name.length
    for (const { 0: quoted, index } of piece.matchAll(/"[^"]*"|'[^']*'/g)) {
      const label = piece.slice(end, index)
      // Quotes behind the ">" belong to the text, not to a setting. A ">" within quotes doesn't
      // count, as end has moved past it by then.
      if (label.includes('>')) break
      settings.push({ property: label.split('=', 1)[0].trim(), value: decode(quoted.slice(1, -1)) })
      end = index + quoted.length
    }
    const close = piece.indexOf('>', end)
    if (piece.startsWith('/')) open.pop()
    else {
      const above = open.at(-1)
      const part: Part = {
        tag: name.slice(name.indexOf(':') + 1),
        settings,
        above,
        children: [],
        letters: 0,
        css: '',
      }
      parts.push(part)
      above?.children.push(part)
      // A part that ends in "/>" never gets onto the stack, since no closing tag will take it off.
      if (piece[close - 1] !== '/') open.push(part)
      if (parts.length > mostParts || open.length > deepest) refuse()
    }
    const around = open.at(-1)
    const text = piece.slice(close + 1)
    // After a closing tag this is the outer part, so text behind a child still counts for its
    // parent.
    if (around?.tag === 'style') around.css += decode(text)
    else if (around && text.length > 9 && isInText(around)) around.letters += text.length
  }
  return parts.length > 0 ? parts : refuse()
}
