/*
 * Turns messages into protobuf payloads and back, as the table of field descriptions says.
 * `encodeMessage` finds the number by the name and `decodeMessage` the name by the number; both
 * then take the codec from `getCodec`, which builds it on first use and keeps it in `codecs`.
 * `getKind` resolves the kind of a field to a scalar, an enumeration or a nested message, and the
 * last leads back to `getCodec` once a value is there.
 */
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { flag, hex, message, named, optional, repeated, text, wholeNumber } from '@shared/protobuf/protobuf'
import type { Kind, Message } from '@shared/protobuf/protobuf'
import { enumerations } from './enumerations'
import type { AnyMessage, MessageName, MessageOf, MessageTable } from './messageTable'
import { messages } from './messages/index'

type Fields = Record<string, unknown>

const table: MessageTable = messages
const enumerationTable: Record<string, Record<string, number>> = enumerations
const codecs = new Map<string, Message<Fields>>()

const bytes: Kind<string> = {
  ...hex,
  // Half a byte is missing where leading zeros were left out.
  write: (value) => {
    if (typeof value !== 'string') return hex.write(value)
    const digits = hexHelpers.stripHexPrefix(value)
    // 'abc' has three digits and is written as '0abc'.
    return hex.write(digits.length % 2 === 1 ? `0${digits}` : digits)
  },
}

const amount: Kind<string> = {
  write: (value) => {
    // A number above 2^53 may have lost digits already, so only safe integers pass; larger amounts
    // have to come as text. Text such as '1.5' or '-1' isn't digits alone and becomes -1n, which
    // the range check refuses. The largest amount is 2^64 - 1.
    const isWhole = typeof value === 'number' ? Number.isSafeInteger(value) : /^\d+$/.test(String(value))
    const number = isWhole ? BigInt(String(value)) : -1n
    if (number < 0n || number >= 2n ** 64n) throw new TypeError(`${String(value)} isn't an amount`)
    return number
  },
  read: (wire) => String(wire),
}

const scalars: Record<string, Kind<unknown>> = {
  uint: {
    ...wholeNumber,
    write: (value) => {
      // `int` shares `wholeNumber` and may be negative, so the sign is checked here and not there.
      if (typeof value === 'number' && value < 0) throw new TypeError(`${value} is negative`)
      return wholeNumber.write(value)
    },
  },
  int: wholeNumber,
  amount,
  bool: flag,
  string: text,
  bytes,
}

/** Looked up with the first value: a message may hold one of its own kind. */
const nested = (name: string): Kind<unknown> => ({
  // Missing fields are dropped at each level, not just in the outer message. What isn't a plain
  // object goes to the codec unchanged.
  write: (value) => getCodec(name).write(isPlainObject(value) ? dropMissing(value) : value),
  read: (wire) => getCodec(name).read(wire),
})

function getKind(name: string): Kind<unknown> {
  const enumeration = enumerationTable[name]
  // A name that is neither a scalar nor an enumeration is taken for a message. A misspelt kind
  // therefore fails only with the first value of that field, when `getCodec` doesn't find it.
  return scalars[name] ?? (enumeration ? named(enumeration) : nested(name))
}

function getCodec(name: string): Message<Fields> {
  const known = codecs.get(name)
  if (known) return known
  const fields = table[name]
  if (!fields) throw new TypeError(`Unknown message: ${name}`)
  const codec = message<Fields>(
    Object.fromEntries(
      Object.entries(fields).flatMap(([field, description]) => {
        // `$` holds the number of the message itself and is no field.
        if (typeof description === 'number') return []
        // '2 bytes[]' gives the id '2' and the kind 'bytes[]'; without its last two characters
        // that is a repeated field of `bytes`.
        const [id, kind = ''] = description.split(' ')
        const isList = kind.endsWith('[]')
        const number = Number(id)
        return [
          [field, isList ? repeated(number, getKind(kind.slice(0, -2))) : optional(number, getKind(kind))],
        ]
      }),
    ),
  )
  codecs.set(name, codec)
  return codec
}

/** What is given is written, also 0 and false. */
const dropMissing = (fields: object): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined && value !== null))

/**
 * Parts without a number share the key `undefined`, which no lookup by a number hits.
 */
const names = new Map(Object.entries(table).map(([name, { $: number }]) => [number, name]))

export const isMessageNumber = (number: number): boolean => names.has(number)

export const encodeMessage = <Name extends MessageName>(
  name: Name,
  fields: MessageOf<Name>,
): { number: number; payload: Uint8Array } => ({
  number: Number(table[name]?.$),
  payload: getCodec(name).encode(dropMissing(fields)),
})

/** By the table, from which the types follow, too. */
export function decodeMessage(number: number, payload: Uint8Array): AnyMessage
export function decodeMessage(number: number, payload: Uint8Array): { type: string; message: object } {
  const type = names.get(number)
  // Fails before the payload is read; `isMessageNumber` tells beforehand whether a number is
  // known.
  if (type === undefined) throw new TypeError(`Unknown message number: ${number}`)
  return { type, message: getCodec(type).decode(payload) }
}
