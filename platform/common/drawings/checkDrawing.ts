import { readAddress } from './readAddress'
import { mostParts, readParts, refuse } from './readParts'
import type { Part, Setting } from './readParts'
import { cutName, isAddress, readReferences, readSheet, unescapeCss } from './readReferences'
import type { Reference } from './readReferences'

/** Each takes the page as long as ten parts that are written out. */
const mostRepeats = 2000
/** They take as long as a part. */
const lettersOfPart = 10
/** From one part to the next that it names. */
const longestWay = 1000
/** Drawings in one setting, and drawings in drawings. */
const mostInner = 20
const deepestInner = 3

/** Naming them costs nothing: they hold nothing that is drawn. */
const colourings = new Set(['linearGradient', 'radialGradient'])
const animations = new Set(['set', 'animate'])

const sum = (numbers: number[]) => numbers.reduce((total, one) => total + one, 0)

const valueOf = ({ settings }: Part, property: string) =>
  settings.find((setting) => setting.property === property)?.value ?? ''

/** In parts: those that are written, and those that a page draws, some of them again and again. */
type Weight = { written: number; drawn: number }

/** Drawings that stand within a setting. Browsers read addresses without their line ends. */
const weighInner = (value: string, depth: number): Weight => {
  const text = value.replaceAll(/[\t\n\r]/g, '')
  if (/data:\s*text\/css/i.test(text)) refuse()
  const found = [...text.matchAll(/data:\s*image\/svg/gi)]
  if (found.length > mostInner || (found.length > 0 && depth === deepestInner)) refuse()
  const inner = found.map(({ index }) => weighDrawing(readAddress(text.slice(index)), depth + 1))
  return { written: sum(inner.map(({ written }) => written)), drawn: sum(inner.map(({ drawn }) => drawn)) }
}

/** What is drawn along with a part, or with all parts that a rule is for. */
const createHolder = () => {
  const references: (Reference & { inner?: number })[] = []
  const sums = new Map<Reference['kind'], number>()
  return {
    references,
    weigh: (kind: Reference['kind'], weighReference: (reference: Reference) => number): number => {
      const known = sums.get(kind)
      if (known !== undefined) return known
      const ofKind = references.filter((reference) => reference.kind === kind)
      const weight = sum(ofKind.map((reference) => (reference.inner ?? 0) + weighReference(reference)))
      sums.set(kind, weight)
      return weight
    },
  }
}
type Holder = ReturnType<typeof createHolder>

const weighAlone = ({ letters }: Part) => 1 + letters / lettersOfPart

function weighDrawing(drawing: string, depth = 0): Weight {
  const parts = readParts(drawing)
  let written = sum(parts.map(weighAlone))
  const holders = new Map<unknown, Holder>()
  const holderOf = (key: unknown): Holder => {
    const holder = holders.get(key) ?? createHolder()
    holders.set(key, holder)
    return holder
  }
  const byName = new Map<string, Part[]>()
  const keys = new Map<Part, unknown[]>()
  let longest = 1

  const add = (key: unknown, setting: Setting) => {
    const isPlace = isAddress(setting.property)
    const inner = weighInner(isPlace ? setting.value : unescapeCss(setting.value), depth)
    written += inner.written
    if (!isPlace) longest = Math.max(longest, setting.value.length)
    const { references } = holderOf(key)
    references.push(...readReferences(setting))
    const kind = isPlace ? 'own' : 'inherited'
    if (inner.drawn > 0) references.push({ kind, names: [], inner: inner.drawn })
  }
  const addAnimation = (part: Part) => {
    const property = valueOf(part, 'attributeName')
    const value = ['from', 'to', 'by', 'values'].map((name) => valueOf(part, name)).join(';')
    const isOfOther = part.settings.some((setting) => isAddress(setting.property))
    if (property === 'class') refuse()
    add(isOfOther ? '*' : part.above, { property, value })
  }

  for (const part of parts) {
    const { tag, settings, css } = part
    const name = cutName(valueOf(part, 'id'))
    if (!colourings.has(tag) && settings.some(({ property }) => property === 'id')) {
      const others = byName.get(name)
      if (others) others.push(part)
      else byName.set(name, [part])
    }
    const classes = valueOf(part, 'class').split(/\s+/)
    keys.set(part, [part, '*', tag, `#${name}`, ...new Set(classes.map((one) => `.${one}`))])
    // Links lead to what they name, and animations name what they change.
    const isDrawn = ({ property }: Setting) => !isAddress(property) || (tag !== 'a' && !animations.has(tag))
    settings.filter(isDrawn).forEach((setting) => add(part, setting))
    if (animations.has(tag)) addAnimation(part)
    if (!css) continue
    add('*', { property: '', value: css })
    for (const { key, references } of readSheet(css)) holderOf(key).references.push(...references)
  }

  const inherited = new Map<Part | undefined, number>()
  const weights = new Map<Part, number>()
  const ofNames = new Map<string, number>()
  const weigh = (part: Part, way: number): number => {
    const known = weights.get(part)
    if (known !== undefined) return known
    if (way > longestWay) refuse()
    // What comes back to itself has no end.
    weights.set(part, Infinity)
    const weighName = (name: string) => {
      const weight = ofNames.get(name) ?? sum((byName.get(name) ?? []).map((one) => weigh(one, way + 1)))
      ofNames.set(name, weight)
      return weight
    }
    const weighNamed = ({ names, isAtPoints }: Reference) =>
      sum(names.map(weighName)) * (isAtPoints ? longest : 1)
    const along = (kind: Reference['kind'], of: Part) =>
      sum((keys.get(of) ?? []).map((key) => holders.get(key)?.weigh(kind, weighNamed) ?? 0))
    const findInherited = (of?: Part): number => {
      const found = inherited.get(of) ?? (of ? along('inherited', of) + findInherited(of.above) : 0)
      inherited.set(of, found)
      return found
    }
    const everywhere = findInherited(part)
    const inside = sum(part.children.map((child) => weigh(child, way + 1)))
    const repeated = along('repeated', part) * (1 + everywhere)
    const weight = weighAlone(part) + along('own', part) + everywhere + inside + repeated
    weights.set(part, weight)
    return weight
  }
  return { written, drawn: sum(parts.filter(({ above }) => !above).map((part) => weigh(part, 0))) }
}

/**
 * Whether a page can show a drawing that anybody may have written. It is drawn in the page's own thread, and parts can
 * repeat parts that repeat others: a few lines would hold up the wallet for ever.
 */
export const checkDrawing = (drawing: string): boolean => {
  try {
    const { written, drawn } = weighDrawing(drawing)
    return written <= mostParts && drawn <= written + mostRepeats
  } catch {
    return false
  }
}

/** The same for a picture's address. Only drawings that stand within it can be judged by it. */
export const checkAddress = (address: string): boolean => {
  // Browsers read it like this.
  const text = address.replaceAll(/[\t\n\r]/g, '').replace(/^[\0- ]+/, '')
  if (!/^data:\s*image\/svg/i.test(text)) return true
  try {
    return checkDrawing(readAddress(text))
  } catch {
    return false
  }
}
