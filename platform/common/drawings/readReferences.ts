import { decodeName } from './readAddress'
import { refuse } from './readParts'
import type { Setting } from './readParts'

/** Something that is drawn along. */
export type Reference = {
  /** On what names it, on all that lies inside as well, or in place of what names it. */
  kind: 'own' | 'inherited' | 'repeated'
  names: string[]
  /** Once at each point of a line. */
  isAtPoints?: boolean
}

const longestText = 100
/** References, each for all selectors. */
const mostOfRule = 1000

const own = new Set(['clip-path', 'mask', 'filter'])
const drawnOnce = new Set([...own, 'fill', 'stroke', 'marker-start', 'marker-end'])
const drawing = new Set([...drawnOnce, 'marker-mid'])

/** Whether a name goes on behind one of these depends on how it is written. */
export const cutName = (text: string): string => text.split(/["'()\s;#]/, 1)[0]

const readNames = (text: string) =>
  text
    .split('#')
    .slice(1)
    .map((rest) => cutName(decodeName(cutName(rest))))

export const unescapeCss = (css: string): string =>
  css.replaceAll(/\\(?:([\da-f]{1,6})\s?|([^]))/gi, (_, code?: string, letter = '') =>
    code ? String.fromCodePoint(Number.parseInt(code, 16)) : letter,
  )

const readStyle = (css: string): Reference[] =>
  unescapeCss(css)
    .split(';')
    .flatMap((setting) => {
      // A text for each part that a rule is for.
      if (setting.length > longestText && /content\s*:/i.test(setting)) refuse()
      const names = readNames(setting)
      const property = setting.includes('*/') ? '' : setting.split(':', 1)[0].trim().toLowerCase()
      const kind = own.has(property) ? 'own' : 'inherited'
      return names.length > 0 ? [{ kind, names, isAtPoints: !drawnOnce.has(property) }] : []
    })

export const isAddress = (property: string): boolean => /^(?:[^:]*:)?href$/.test(property)

export const readReferences = ({ property, value }: Setting): Reference[] => {
  if (isAddress(property)) return [{ kind: 'repeated', names: readNames(value) }]
  if (property === 'style') return readStyle(value)
  return drawing.has(property) ? readStyle(`${property}:${value}`) : []
}

/** The tag, class or name that a part needs for a rule; "*" where that is hard to tell. */
const readKey = (selector: string) => {
  const last = /^[\w.#\s>+~:-]+$/.test(selector)
    ? selector
        .trim()
        .split(/[\s>+~]/)
        .at(-1)
    : undefined
  return /^[.#]?[\w-]+/.exec(last ?? '')?.[0] ?? '*'
}

/** Comments, and texts whose braces and comments aren't any. */
const texts = /\/\*[^]*?(?:\*\/|$)|"[^"\n\r\f]*"?|'[^'\n\r\f]*'?|url\((?!\s*["'])[^)]*/gi

export const readSheet = (css: string): { key: string; references: Reference[] }[] => {
  // Written in this way, anything may be something else.
  if (css.includes('\\')) return [{ key: '*', references: readStyle(css.replaceAll(/[{}]/g, ';')) }]
  const plain = css.replaceAll(texts, (text) => (text.startsWith('/*') ? ' ' : text.replaceAll(/[{}]/g, '')))
  return plain.split('}').flatMap((rule) => {
    const [settings = '', selectors = '', ...outer] = rule.split('{').toReversed()
    const references = readStyle(settings)
    // A rule may stand within another, behind that one's settings.
    const before = [selectors, ...outer].flatMap((text) => text.split(';').slice(0, -1))
    const nested = readStyle(before.join(';'))
    const keys = references.length > 0 ? selectors.split(/[,;]/).map(readKey) : []
    if (references.length * keys.length > mostOfRule) refuse()
    return [{ key: '*', references: nested }, ...keys.map((key) => ({ key, references }))]
  })
}
