import type { ReplyShape } from '@shared/endpoints/ReplyShape'
import { namedShapes, replyShapes } from '@shared/endpoints/replyShapes.generated'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName } from '@shared/endpoints/serverCalls'
import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { AxiosError } from 'axios'

type Place = {
  mayLackFields: boolean
  everyRowCounts: boolean
  /** Within a row of a list or a map, of which half is none. */
  isInRow?: boolean
  isWholeReply?: boolean
  /**
   * Whether anything could be read of the lists that the reply is about, by the kind of their rows: a few coins and many
   * worthless tokens are one list in several parts. Missing where nothing hangs on a list.
   */
  isAnythingLeft?: Map<Read, boolean>
  /** Hears of each row that is left out. */
  onGap?: () => void
}
type Read = (value: unknown, place: Place) => unknown

const refuse = (expected: string): never => {
  const message = `The server gave no readable answer: ${expected}`
  throw new UnreadableAnswerError({ message, code: AxiosError.ERR_BAD_RESPONSE, data: { expected } })
}

const isMissing = (value: unknown) => value === undefined || value === null
const isExact = (value: number) => Number.isFinite(value) && Math.abs(value) <= Number.MAX_SAFE_INTEGER
const plainNumber = /^-?\d+(\.\d+)?$/
const decimal = /^(-?(\d+(\.\d+)?|\.\d+)(e[+-]?\d{1,3})?)?$/i
/** No chain counts that far, and a number of millions of digits holds the page each time it is shown. */
const mostDigits = 1000
const isDecimal = (text: string) => text.length <= mostDigits && decimal.test(text)

const readText = (value: unknown): string => {
  if (typeof value === 'string') return value
  return typeof value === 'number' && isExact(value) ? String(value) : refuse('text')
}

const readNumber = (value: unknown): number => {
  const number = typeof value === 'string' && plainNumber.test(value) ? Number(value) : value
  return typeof number === 'number' && isExact(number) ? number : refuse('number')
}

/** Servers mix up numbers and their texts. */
const plainReaders: Record<string, (value: unknown) => unknown> = {
  flag: (value) => (typeof value === 'boolean' ? value : refuse('flag')),
  text: readText,
  decimal: (value) => {
    const text = readText(value)
    return isDecimal(text) ? text : refuse('decimal')
  },
  number: readNumber,
  // A token's maker may claim millions: each amount would be written with as many zeros.
  decimals: (value) => (readNumber(value) <= 255 ? readNumber(value) : refuse('decimals')),
}

const writeNumber = (value: number) => (Number.isInteger(value) ? BigInt(value).toString() : String(value))

const readShownText = (value: unknown) => {
  if (typeof value === 'number') return Number.isFinite(value) ? writeNumber(value) : undefined
  return typeof value === 'string' || typeof value === 'boolean' ? String(value) : undefined
}

/** What is only shown. Nothing comes back for what can't be read. */
const shownReaders: Record<string, (value: unknown) => unknown> = {
  shownText: readShownText,
  shownDecimal: (value) => {
    const text = readShownText(value)
    return text !== undefined && isDecimal(text) ? text : undefined
  },
  shownNumber: (value) => {
    const number = typeof value === 'string' && plainNumber.test(value) ? Number(value) : value
    return typeof number === 'number' && Number.isFinite(number) ? number : undefined
  },
}

const createWordReader = (word: string): Read => {
  const readShown = shownReaders[word]
  if (readShown) return (value) => readShown(value) ?? (word === 'shownText' ? '' : refuse(word))
  if (word === 'any') return (value) => value
  if (word === 'null') return (value) => (isMissing(value) ? null : refuse(word))
  if (word.startsWith('=')) return (value) => (value === word.slice(1) ? value : refuse(word))
  // A record may have others of its kind in it.
  return plainReaders[word] ?? ((value, place) => getReader(namedShapes[word])(value, place))
}

/** Nothing comes back for what can't be read. */
const attempt = (read: Read, value: unknown, place: Place): { value: unknown } | undefined => {
  try {
    return { value: read(value, place) }
  } catch {
    return undefined
  }
}

/** The network's own, which no stranger has a hand in. */
const isCoin = (row: unknown): boolean => {
  const { info, isNative } = readFields(row)
  return isNative === true || readFields(info).isNative === true
}

/** Those that can be read, with their keys. Each stands for itself, but an account without its coin would look empty. */
function readRows<Key>(rows: [Key, unknown][], read: Read, place: Place): [Key, unknown][] {
  const { isAnythingLeft, mayLackFields, onGap } = place
  if (place.isInRow && !onGap) return rows.map(([key, row]) => [key, read(row, place)])
  const inRow = { ...place, isInRow: true }
  const found = rows.flatMap(([key, row]): [Key, unknown][] => {
    const result = attempt(read, row, inRow)
    if (!result && isAnythingLeft && mayLackFields && isCoin(row)) refuse('coin')
    if (!result) onGap?.()
    return result ? [[key, result.value]] : []
  })
  if (rows.length > 0) isAnythingLeft?.set(read, found.length > 0 || isAnythingLeft.get(read) === true)
  return found
}

const createListReader = (shapes: readonly ReplyShape[]): Read => {
  const reads = shapes.map(getReader)
  return (value, place) => {
    if (!Array.isArray(value)) return refuse('list')
    if (reads.length > 1) return reads.map((read, index) => read(value[index], place))
    if (place.everyRowCounts) return value.map((row) => reads[0](row, place))
    return readRows([...value.entries()], reads[0], place).map(([, row]) => row)
  }
}

/** Few tokens have one, and nobody's payment or warning may hang on it. */
const isPicture = (name: string) => /(logo(ur[il])?|image)$/i.test(name)

/** What a field has to be, where its name says more than its type. */
const specify = (key: string, shape: ReplyShape): ReplyShape => {
  const name = key.replace(/\?$/, '')
  if (shape === 'text' && isPicture(name)) return 'shownText'
  return shape === 'number' && /decimals$/i.test(name) ? 'decimals' : shape
}

const listWords = (shape: ReplyShape): string[] =>
  typeof shape === 'string' ? [shape] : Object.values(shape).flatMap(listWords)

/** Such as what the maker of an NFT wrote of it. */
const isOnlyShown = (shape: ReplyShape): boolean => {
  const words = listWords(shape)
  return words.every((word) => word in shownReaders || word === 'any') && words.some((word) => word !== 'any')
}

const createFieldReader = ([key, written]: [string, ReplyShape]) => {
  const shape = specify(key, written)
  const word = typeof shape === 'string' ? shape : ''
  const readShown = shownReaders[word]
  const isPlain = word in plainReaders || word in shownReaders
  const isOptional = key.endsWith('?')
  const mayBeUnreadable = isOptional && !word && isOnlyShown(shape)
  const read = getReader(shape)
  // An amount that nobody told would stand there as nothing.
  const mayLack = ({ mayLackFields }: Place) => mayLackFields && isPlain && word !== 'decimal'
  return {
    name: key.replace(/\?$/, ''),
    isOptional,
    // A node's null says something, too.
    isKept: shape === 'any',
    /** Nothing comes back where the field may be missing, and is. */
    read: (given: unknown, place: Place): unknown => {
      const value = readShown ? readShown(given) : given
      if (isMissing(value) && (isOptional || mayLack(place))) return undefined
      return mayBeUnreadable ? attempt(read, value, place)?.value : read(value, place)
    },
  }
}

const createRecordReader = ({ '*': others, ...named }: Record<string, ReplyShape>): Read => {
  const fields = Object.entries(named).map(createFieldReader)
  const names = new Set(fields.map(({ name }) => name))
  return (value, place) => {
    if (!isPlainObject(value)) return refuse('record')
    const within = place.isInRow ? place : { ...place, isWholeReply: false }
    const beside = place.isInRow ? place : { ...within, isAnythingLeft: undefined, onGap: undefined }
    const result = { ...value }
    for (const { name, isOptional, isKept, read } of fields) {
      if (isKept) continue
      const found = read(value[name], isOptional ? beside : within)
      if (found !== undefined) result[name] = found
      else if (name in value) delete result[name]
    }
    if (!others) return result
    const entries = Object.entries(value).filter(([name]) => !names.has(name))
    for (const [name] of entries) delete result[name]
    // A map tells more of what the lists beside it name.
    const isMain = place.isWholeReply && names.size === 0
    const rows = readRows(entries, getReader(others), isMain ? place : beside)
    return { ...result, ...Object.fromEntries(rows) }
  }
}

const kinds: Record<string, string> = { text: 'string', number: 'number', flag: 'boolean' }

const createChoiceReader =
  (shapes: readonly ReplyShape[]): Read =>
  (value, place) => {
    // "07" isn't 7 where it may be either.
    if (shapes.some((shape) => typeof shape === 'string' && kinds[shape] === typeof value)) return value
    for (const shape of shapes) {
      const result = attempt(getReader(shape), value, place)
      if (result) return result.value
    }
    return refuse('one of several')
  }

const isList = (shape: ReplyShape): shape is readonly ReplyShape[] => Array.isArray(shape)

const createReader = (shape: ReplyShape): Read => {
  if (typeof shape === 'string') return createWordReader(shape)
  if (isList(shape)) return createListReader(shape)
  const choice = shape['|']
  return choice && isList(choice) ? createChoiceReader(choice) : createRecordReader(shape)
}

/** Lists have thousands of rows: what can be prepared is prepared once. */
const readers = new Map<ReplyShape, Read>()
function getReader(shape: ReplyShape): Read {
  const known = readers.get(shape)
  if (known) return known
  const read = createReader(shape)
  readers.set(shape, read)
  return read
}

/**
 * What a server gave as an answer, if it is one: from here on its type is believed. Half a record is none, as what is
 * missing would be shown as nothing or as 0. A list goes on without its odd ones.
 */
export function readReply(name: ServerCallName, data: unknown): unknown {
  const { everyRowCounts = false, tellsGaps = false, path } = serverCalls[name]
  // Null may say that there is nothing. An answer without content says nothing.
  if (data === undefined && replyShapes[name] !== 'any') refuse(name)
  const isAnythingLeft = new Map<Read, boolean>()
  let hasGaps = false
  const reply = getReader(replyShapes[name])(data, {
    everyRowCounts,
    // Payments mustn't hang on a detail, and coins that nobody trades have no price.
    mayLackFields: /^\/(wallet|lightning)\//.test(path),
    isWholeReply: true,
    isAnythingLeft,
    onGap: tellsGaps ? () => (hasGaps = true) : undefined,
  })
  // None left isn't the same as none there.
  if ([...isAnythingLeft.values()].includes(false)) refuse('rows')
  return hasGaps ? Object.assign(Object(reply), { hasGaps }) : reply
}
