import type { ReplyShape } from '@shared/endpoints/ReplyShape'
import { namedShapes, replyShapes } from '@shared/endpoints/replyShapes.generated'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName } from '@shared/endpoints/serverCalls'
import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { AxiosError } from 'axios'

type Reading = {
  shape: ReplyShape
  value: unknown
  /** Where in the answer. */
  at: string
  mayLackRows: boolean
  mayLackFields: boolean
}

const refuse = (at: string): never => {
  throw new UnreadableAnswerError({ code: AxiosError.ERR_BAD_RESPONSE, data: { at } })
}

const isExact = (value: number) => Number.isFinite(value) && Math.abs(value) <= Number.MAX_SAFE_INTEGER
const plainNumber = /^-?\d+(\.\d+)?$/
const decimal = /^(-?\d*\.?\d+(e[+-]?\d+)?)?$/i

const readText = (value: unknown) => {
  if (typeof value === 'number') return isExact(value) ? String(value) : undefined
  return typeof value === 'string' ? value : undefined
}

/** Servers mix up numbers and their texts. Nothing comes back for what is neither. */
const readers: Record<string, (value: unknown) => unknown> = {
  flag: (value) => (typeof value === 'boolean' ? value : undefined),
  text: readText,
  decimal: (value) => {
    const text = readText(value)
    return text !== undefined && decimal.test(text) ? text : undefined
  },
  number: (value) => {
    const number = typeof value === 'string' && plainNumber.test(value) ? Number(value) : value
    return typeof number === 'number' && isExact(number) ? number : undefined
  },
}

function readWord(word: string, reading: Omit<Reading, 'shape'>): unknown {
  const { value, at } = reading
  if (word === 'any') return value
  if (word === 'null') return value === undefined || value === null ? null : refuse(at)
  if (word.startsWith('=')) return value === word.slice(1) ? value : refuse(at)
  const reader = readers[word]
  return reader ? (reader(value) ?? refuse(at)) : read({ ...reading, shape: namedShapes[word] })
}

/** Nothing comes back for what can't be read. */
function attempt(reading: Reading): { value: unknown } | undefined {
  try {
    return { value: read(reading) }
  } catch {
    return undefined
  }
}

/** Rows or entries that stand for themselves. Each is read as a whole. */
function readRows<Key>(rows: (Reading & { key: Key })[], { at, mayLackRows }: Reading): [Key, unknown][] {
  if (!mayLackRows) return rows.map((row) => [row.key, read(row)])
  const found = rows.flatMap((row): [Key, unknown][] => {
    const result = attempt({ ...row, mayLackRows: false })
    return result ? [[row.key, result.value]] : []
  })
  // None left isn't the same as none there.
  return found.length > 0 || rows.length === 0 ? found : refuse(at)
}

function readList(shapes: readonly ReplyShape[], reading: Reading): unknown[] {
  const { value, at } = reading
  if (!Array.isArray(value)) return refuse(at)
  const readRow = (shape: ReplyShape, row: unknown, key: number) => ({
    ...reading,
    shape,
    value: row,
    at: `${at}.${key}`,
    key,
  })
  if (shapes.length > 1) return shapes.map((shape, index) => read(readRow(shape, value[index], index)))
  const rows = value.map((row, index) => readRow(shapes[0], row, index))
  return readRows(rows, reading).map(([, row]) => row)
}

function readRecord(fields: Record<string, ReplyShape>, reading: Reading): object {
  const { value, at, mayLackFields } = reading
  if (!isPlainObject(value)) return refuse(at)
  const result = { ...value }
  const readField = (name: string, shape: ReplyShape) => ({
    ...reading,
    shape,
    value: value[name],
    at: `${at}.${name}`,
    key: name,
  })
  const { '*': others, ...named } = fields
  for (const [key, shape] of Object.entries(named)) {
    // A node's null says something, too.
    if (shape === 'any') continue
    const name = key.replace(/\?$/, '')
    const isMissing = value[name] === undefined || value[name] === null
    const mayBeMissing = name !== key || (mayLackFields && typeof shape === 'string' && shape in readers)
    if (isMissing && mayBeMissing) delete result[name]
    else result[name] = read(readField(name, shape))
  }
  if (!others) return result
  const names = Object.keys(value).filter((name) => !(name in named || `${name}?` in named))
  for (const name of names) delete result[name]
  const entries = names.map((name) => readField(name, others))
  return Object.assign(result, Object.fromEntries(readRows(entries, reading)))
}

function readOneOf(shapes: readonly ReplyShape[], reading: Reading): unknown {
  for (const shape of shapes) {
    const result = attempt({ ...reading, shape })
    if (result) return result.value
  }
  return refuse(reading.at)
}

const isList = (shape: ReplyShape): shape is readonly ReplyShape[] => Array.isArray(shape)

function read(reading: Reading): unknown {
  const { shape } = reading
  if (typeof shape === 'string') return readWord(shape, reading)
  if (isList(shape)) return readList(shape, reading)
  const choice = shape['|']
  return choice && isList(choice) ? readOneOf(choice, reading) : readRecord(shape, reading)
}

/**
 * What a server gave as an answer, if it is one: from here on its type is believed. Half an answer is none, as what is
 * missing would be shown as nothing or as 0.
 */
export function readReply(name: ServerCallName, data: unknown): unknown {
  const { mayLackRows = false, path } = serverCalls[name]
  // Null may say that there is nothing. An answer without content says nothing.
  if (data === undefined && replyShapes[name] !== 'any' && namedShapes[String(replyShapes[name])] !== 'any')
    refuse(name)
  return read({
    shape: replyShapes[name],
    value: data,
    at: name,
    mayLackRows,
    // Coins that nobody trades have no price, and must be seen all the same.
    mayLackFields: path.startsWith('/wallet/'),
  })
}
