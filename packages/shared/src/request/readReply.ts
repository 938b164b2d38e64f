import type { ReplyShape } from '@shared/endpoints/ReplyShape'
import { namedShapes, replyShapes } from '@shared/endpoints/replyShapes.generated'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName } from '@shared/endpoints/serverCalls'
import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { AxiosError } from 'axios'

type Leniency = { mayLackRows: boolean; mayLackFields: boolean }
type Read = (value: unknown, leniency: Leniency) => unknown

const refuse = (expected: string): never => {
  throw new UnreadableAnswerError({ code: AxiosError.ERR_BAD_RESPONSE, data: { expected } })
}

const isMissing = (value: unknown) => value === undefined || value === null
const isExact = (value: number) => Number.isFinite(value) && Math.abs(value) <= Number.MAX_SAFE_INTEGER
const plainNumber = /^-?\d+(\.\d+)?$/
const decimal = /^(-?\d*\.?\d+(e[+-]?\d+)?)?$/i

const readText = (value: unknown): string => {
  if (typeof value === 'string') return value
  return typeof value === 'number' && isExact(value) ? String(value) : refuse('text')
}

/** Servers mix up numbers and their texts. */
const plainReaders: Record<string, (value: unknown) => unknown> = {
  flag: (value) => (typeof value === 'boolean' ? value : refuse('flag')),
  text: readText,
  decimal: (value) => {
    const text = readText(value)
    return decimal.test(text) ? text : refuse('decimal')
  },
  number: (value) => {
    const number = typeof value === 'string' && plainNumber.test(value) ? Number(value) : value
    return typeof number === 'number' && isExact(number) ? number : refuse('number')
  },
}

const createWordReader = (word: string): Read => {
  if (word === 'any') return (value) => value
  if (word === 'null') return (value) => (isMissing(value) ? null : refuse(word))
  if (word.startsWith('=')) return (value) => (value === word.slice(1) ? value : refuse(word))
  // A record may have others of its kind in it.
  return plainReaders[word] ?? ((value, leniency) => getReader(namedShapes[word])(value, leniency))
}

/** Nothing comes back for what can't be read. */
const attempt = (read: Read, value: unknown, leniency: Leniency): { value: unknown } | undefined => {
  try {
    return { value: read(value, leniency) }
  } catch {
    return undefined
  }
}

/** Rows that stand for themselves, with their keys. Each is read as a whole. */
function readRows<Key>(rows: [Key, unknown][], read: Read, leniency: Leniency): [Key, unknown][] {
  if (!leniency.mayLackRows) return rows.map(([key, row]) => [key, read(row, leniency)])
  const found = rows.flatMap(([key, row]): [Key, unknown][] => {
    const result = attempt(read, row, { ...leniency, mayLackRows: false })
    return result ? [[key, result.value]] : []
  })
  // None left isn't the same as none there.
  return found.length > 0 || rows.length === 0 ? found : refuse('rows')
}

const createListReader = (shapes: readonly ReplyShape[]): Read => {
  const reads = shapes.map(getReader)
  return (value, leniency) => {
    if (!Array.isArray(value)) return refuse('list')
    if (reads.length > 1) return reads.map((read, index) => read(value[index], leniency))
    return readRows([...value.entries()], reads[0], leniency).map(([, row]) => row)
  }
}

/** Few tokens have one, and nobody's payment or warning may hang on it. */
const isPicture = (name: string) => /(logo(ur[il])?|image)$/i.test(name)

const createRecordReader = ({ '*': others, ...named }: Record<string, ReplyShape>): Read => {
  const fields = Object.entries(named).map(([key, shape]) => ({
    name: key.replace(/\?$/, ''),
    isOptional: key.endsWith('?'),
    isPlain: typeof shape === 'string' && shape in plainReaders,
    // A node's null says something, too.
    isKept: shape === 'any',
    isPicture: shape === 'text' && isPicture(key),
    read: getReader(shape),
  }))
  const names = new Set(fields.map(({ name }) => name))
  return (value, leniency) => {
    if (!isPlainObject(value)) return refuse('record')
    const result = { ...value }
    for (const { name, isOptional, isPlain, isKept, isPicture, read } of fields) {
      if (isKept) continue
      const mayBeMissing = isOptional || (isPlain && leniency.mayLackFields)
      if (mayBeMissing && isMissing(value[name])) delete result[name]
      else if (isPicture && isMissing(value[name])) result[name] = ''
      else result[name] = read(value[name], leniency)
    }
    if (!others) return result
    const entries = Object.entries(value).filter(([name]) => !names.has(name))
    for (const [name] of entries) delete result[name]
    return { ...result, ...Object.fromEntries(readRows(entries, getReader(others), leniency)) }
  }
}

const kinds: Record<string, string> = { text: 'string', number: 'number', flag: 'boolean' }

const createChoiceReader =
  (shapes: readonly ReplyShape[]): Read =>
  (value, leniency) => {
    // "07" isn't 7 where it may be either.
    if (shapes.some((shape) => typeof shape === 'string' && kinds[shape] === typeof value)) return value
    for (const shape of shapes) {
      const result = attempt(getReader(shape), value, leniency)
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
 * What a server gave as an answer, if it is one: from here on its type is believed. Half an answer is none, as what is
 * missing would be shown as nothing or as 0.
 */
export function readReply(name: ServerCallName, data: unknown): unknown {
  const { mayLackRows = false, path } = serverCalls[name]
  // Null may say that there is nothing. An answer without content says nothing.
  if (data === undefined && replyShapes[name] !== 'any') refuse(name)
  return getReader(replyShapes[name])(data, {
    mayLackRows,
    // Payments mustn't hang on a detail, and coins that nobody trades have no price.
    mayLackFields: /^\/(wallet|lightning)\//.test(path),
  })
}
