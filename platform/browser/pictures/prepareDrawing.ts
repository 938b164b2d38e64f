import type { Size } from '../../ports/images'
import { longestDrawing, type DrawingQuestion, type Place } from './messages'

// Each pattern here stops where it could begin anew. Otherwise one could search a stranger's text for hours, and Safari ends
// no worker meanwhile.

type PreparedDrawing = {
  text: string
  size: Size
  isElastic: boolean
  isThemed: boolean
  /** A colour behind everything. */
  background?: string
}

/** What browsers take where neither a drawing nor its place says anything. */
const usualSize = { width: 300, height: 150 }

const pointsPerUnit: Record<string, number> = {
  '': 1,
  px: 1,
  pt: 4 / 3,
  pc: 16,
  in: 96,
  cm: 96 / 2.54,
  mm: 9.6 / 2.54,
  em: 16,
  rem: 16,
  ex: 8,
}

/** 0 for shares of a place, and for what can't be read. */
const readLength = (text = ''): number => {
  const [, amount, unit = ''] = /^\s*\+?([\d.]+(?:e[+-]?\d+)?)([a-z]*)\s*$/i.exec(text) ?? []
  return Number(amount) * (pointsPerUnit[unit.toLowerCase()] ?? 0) || 0
}

const readAttribute = (tag: string, name: string): string | undefined => {
  const [, inDouble, inSingle] = new RegExp(`\\s${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)')`).exec(tag) ?? []
  return inDouble ?? inSingle
}

/** As browsers fit it in. Text and shapes keep their place where there is no `viewBox`. */
const readSize = (root: string, place: Place): { size: Size; isElastic: boolean } => {
  const width = readLength(readAttribute(root, 'width'))
  const height = readLength(readAttribute(root, 'height'))
  if (width && height) return { size: { width, height }, isElastic: false }
  const [, , across = 0, down = 0] = (readAttribute(root, 'viewBox') ?? '').split(/[\s,]+/).map(Number)
  const isElastic = !(across > 0 && down > 0) || /none/.test(readAttribute(root, 'preserveAspectRatio') ?? '')
  if (isElastic) {
    const { width: placeWidth, height: placeHeight } = place
    return {
      size: placeWidth && placeHeight ? { width: placeWidth, height: placeHeight } : usualSize,
      isElastic,
    }
  }
  const scale = width / across || height / down || Math.min(usualSize.width / across, usualSize.height / down)
  return { size: { width: across * scale, height: down * scale }, isElastic }
}

/** The engine skips all that depends on the screen. */
const chooseTheme = (text: string, isDark: boolean): string =>
  text.replaceAll(/@media([^{}@]*)\{((?:[^{}]|\{[^{}]*\})*)\}/g, (_, condition: string, rules: string) => {
    const [, theme] = /prefers-color-scheme\s*:\s*(\w+)/.exec(condition) ?? []
    const isMet = theme ? (theme === 'dark') === isDark : /^\s*(screen|all)?\s*$/.test(condition)
    return isMet ? rules : ''
  })

const fillInVariables = (text: string): string => {
  const values = new Map<string, string>()
  for (const [, name, value] of text.matchAll(/(?<![\w-])(--[\w-]+)\s*:\s*([^;{}"']+)/g))
    values.set(name, value)
  let filled = ''
  let end = 0
  for (const match of text.matchAll(/var\(\s*(--[\w-]+)\s*(?:,([^()]*))?\)/g)) {
    const [found, name, instead = ''] = match
    filled += text.slice(end, match.index) + (values.get(name) ?? instead)
    end = match.index + found.length
    // One that is named again and again would fill the memory.
    if (filled.length > longestDrawing) throw new Error('The drawing is too long')
  }
  return filled + text.slice(end)
}

/** What the engine knows by other words only. */
const translate = (text: string): string =>
  fillInVariables(text)
    // The short form of fonts.
    .replaceAll(
      /(?<![\w-])font\s*:\s*((?:[\w-]+\s+)*?)([\d.]+(?:p[xtc]|r?em|ex|[cm]m|in|%))(?:\s*\/\s*[\w.%]+)?\s+/g,
      (_, words: string, size: string) =>
        `font-weight:${/bold|[1-9]00/.exec(words)?.[0] ?? 'normal'};font-size:${size};font-family:`,
    )
    .replaceAll(/(font-family[^;{}<>]{0,200}?)\bmonospace\b/g, '$1Geist Mono')
    // It heeds no such style.
    .replaceAll(/<mask\b(?=[^<>]*\bmask-type\s*:\s*(\w+))/g, '<mask mask-type="$1"')
    .replaceAll(/(hsla?\(\s*[\d.]+)deg/g, '$1')
    .replaceAll(
      /((?:rgb|hsl)a?\([^()/]*)\/\s*([\d.]+)(%?)\s*\)/g,
      (_, colour: string, share: string, percent: string) =>
        `${colour},${Number(share) / (percent ? 100 : 1)})`,
    )
    // Design programs write one for wide screens behind each colour. It would turn black.
    .replaceAll(/(?<![\w-])[\w-]+\s*:\s*(?:color|(?:ok)?l(?:ab|ch))\([^()]*\)/g, '')

/** Pixel art is often a photo in a piece of HTML. */
const showPhotos = (text: string): string =>
  text.replaceAll(
    /<foreignObject\b([^<>]*)>(?:\s|<(?:\w+:)?(?:body|div)\b[^<>]*>)*<(?:\w+:)?img\b([^<>]*)>(?:\s|<\/[\w:]+>)*?<\/foreignObject>/g,
    (_, place: string, photo: string) => `<image${place} href="${readAttribute(photo, 'src') ?? ''}"/>`,
  )

/** Photos and the colour behind a drawing, which only browsers know. Nothing if it is of another kind. */
const readBackground = (text: string, root: string) => {
  const ownRules = [...text.matchAll(/(?<![\w.#-])(?:svg|:root)\s*\{([^{}]*)\}/g)].map(([, rules]) => rules)
  const rules = [readAttribute(root, 'style')?.replaceAll('&quot;', "'"), ...ownRules].join(';')
  const values = [
    ...rules.matchAll(
      /(?<![\w-])background(?:-color|-image)?\s*:\s*((?:url\((?:'[^']*'|"[^"]*"|[^'"()]*)\)|[^;])*)/g,
    ),
  ].map(([, value]) => value)
  if (values.some((value) => value.includes('gradient('))) return undefined
  // The first one lies on top.
  const photos = values.flatMap((value) =>
    [...value.matchAll(/url\(\s*['"]?(data:[^'")]*)/g)].map(([, photo]) => photo).toReversed(),
  )
  const colour = values
    .map((value) => /#[\da-f]{3,8}\b|\b(?:rgb|hsl)a?\([^()]*\)|^\s*[a-z]+\s*$/i.exec(value)?.[0].trim())
    .findLast((found) => found && !/^(none|transparent|inherit|initial)$/.test(found))
  const images = photos.map((photo) => `<image width="100%" height="100%" href="${photo}"/>`)
  return { colour, images: images.join('') }
}

/**
 * Puts what only browsers know into words of the engine. Nothing for what is no drawing, or would lack a part, such as
 * HTML within it.
 */
export const prepareDrawing = ({ text, place }: DrawingQuestion): PreparedDrawing | undefined => {
  const plain = text.replaceAll(/<!--[^]*?(?:-->|$)/g, '')
  const drawing = showPhotos(translate(chooseTheme(plain, place.isDark)))
  const [root] = /<(?:[\w.-]+:)?svg(?=[\s/>])(?:[^<>"']|"[^"<]*"|'[^'<]*')*>/.exec(drawing) ?? []
  const behind = root && readBackground(drawing, root)
  // Some programs put their own source there, which only they read.
  if (!behind || /<foreignObject\b(?![^<>]*requiredExtensions)/.test(drawing)) return undefined
  const { size, isElastic } = readSize(root, place)
  const sized = root
    .replaceAll(/\s(?:width|height)\s*=\s*(?:"[^"]*"|'[^']*')/g, '')
    .replace(/svg(?=[\s/>])/, `svg width="${size.width}" height="${size.height}"`)
  return {
    text: drawing.replace(root, () => sized + (root.endsWith('/>') ? '' : behind.images)),
    size,
    isElastic,
    isThemed: /prefers-color-scheme/.test(plain),
    background: behind.colour,
  }
}
