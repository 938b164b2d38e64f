import { bytesHelpers } from '../helpers/bytesHelpers'
import { isPlainObject } from '../helpers/isPlainObject'

// Protocol Buffers, by the chapter "Encoding" of their documentation.

const { bytesToHex, bytesToText, hexToBytes, utf8ToBytes } = bytesHelpers

/** A field's value as it stands in the bytes: a number, or bytes with their length before them. */
type Wire = bigint | Uint8Array

/** How values of one kind are written. What isn't of the kind is refused, so that values may come unread. */
export type Kind<Value> = { write(value: unknown): Wire; read(wire: Wire): Value }

type Field<Value> = { id: number; write(value: unknown): Wire[]; read(wires: Wire[]): Value }

/** A message is a kind, too: others may hold it. */
export type Message<Value> = {
  write(value: unknown): Uint8Array
  read(wire: Wire): Value
  encode(value: Value): Uint8Array
  decode(bytes: Uint8Array): Value
}

export type ValueOf<Codec> = Codec extends Kind<infer Value> ? Value : never

/**
 * The table of a message's fields, from which its type follows:
 * `message({ to: plain(1, text), amount: plain(2, wholeNumber) })`.
 */
export function message<Value extends object>(fields: {
  [Name in keyof Value]: Field<Value[Name]>
}): Message<Partial<Value>> {
  const names = namesOf(fields).toSorted((a, b) => fields[a].id - fields[b].id)

  const write = (value: unknown): Uint8Array => {
    if (!isPlainObject(value)) return refuse(value, 'a message')
    // Left out of the bytes, it would be missing from what gets signed.
    const unknownName = Object.keys(value).find(
      (name) => value[name] !== undefined && !Object.hasOwn(fields, name),
    )
    if (unknownName !== undefined) throw new TypeError(`Unknown field: ${unknownName}`)
    return Uint8Array.from(
      names.flatMap((name) => {
        const member = value[String(name)]
        const { id, write: writeField } = fields[name]
        return member === undefined ? [] : writeField(member).flatMap((wire) => writeWire(id, wire))
      }),
    )
  }

  /** Fields that the table doesn't have are passed over: whoever wrote them may be newer. */
  const decode = (bytes: Uint8Array): Partial<Value> => {
    const wires = readWires(bytes)
    const value: Partial<Value> = {}
    for (const name of names) {
      const found = wires.get(fields[name].id)
      if (found) value[name] = fields[name].read(found)
    }
    return value
  }

  return { write, encode: write, decode, read: (wire) => decode(expectBytes(wire)) }
}

/** Zero, false and nothing aren't written: they are what a missing field means. */
export const plain = <Value>(id: number, kind: Kind<Value>): Field<Value> => {
  const field = optional(id, kind)
  const isZero = (wire: Wire) => (typeof wire === 'bigint' ? wire === 0n : wire.length === 0)
  return { ...field, write: (value) => field.write(value).filter((wire) => !isZero(wire)) }
}

/** Written whenever it is given. Messages within messages are so, and the fields of proto2. */
export const optional = <Value>(id: number, kind: Kind<Value>): Field<Value> => ({
  id,
  write: (value) => [kind.write(value)],
  read: (wires) => kind.read(wires.at(-1) ?? new Uint8Array()),
})

/** Numbers stand one by one, not packed. */
export const repeated = <Value>(id: number, kind: Kind<Value>): Field<Value[]> => ({
  id,
  write: (values) =>
    Array.isArray(values) ? values.map((value) => kind.write(value)) : refuse(values, 'a list'),
  read: (wires) => wires.map((wire) => kind.read(wire)),
})

/** Up to 2^53: a larger one has lost digits on its way here. */
export const wholeNumber: Kind<number> = {
  write: (value) =>
    Number.isSafeInteger(value) ? BigInt.asUintN(64, BigInt(Number(value))) : refuse(value, 'a whole number'),
  read: (wire) => {
    const value = Number(BigInt.asIntN(64, expectNumber(wire)))
    return Number.isSafeInteger(value) ? value : refuse(wire, 'a safe number')
  },
}

export const flag: Kind<boolean> = {
  write: (value) => (typeof value === 'boolean' ? BigInt(value) : refuse(value, 'true or false')),
  read: (wire) => expectNumber(wire) !== 0n,
}

/** A number that goes by a name. */
export function named<Name extends string>(numbers: Record<Name, number>): Kind<Name> {
  const names = namesOf(numbers)
  return {
    write: (value) => {
      const name = names.find((known) => known === value)
      return name === undefined ? refuse(value, `one of ${names.join()}`) : BigInt(numbers[name])
    },
    read: (wire) => {
      const number = Number(expectNumber(wire))
      return names.find((name) => numbers[name] === number) ?? refuse(number, `one of ${names.join()}`)
    },
  }
}

export const text: Kind<string> = {
  write: (value) => (typeof value === 'string' ? utf8ToBytes(value) : refuse(value, 'a text')),
  read: (wire) => bytesToText(expectBytes(wire)),
}

/** Bytes, as hex without "0x". */
export const hex: Kind<string> = {
  write: (value) => (typeof value === 'string' ? hexToBytes(value) : refuse(value, 'hex')),
  read: (wire) => bytesToHex(expectBytes(wire)),
}

function writeWire(id: number, wire: Wire): number[] {
  if (typeof wire === 'bigint') return [...writeVarint(BigInt(id * 8)), ...writeVarint(wire)]
  return [...writeVarint(BigInt(id * 8 + 2)), ...writeVarint(BigInt(wire.length)), ...wire]
}

/** Seven bits a byte, the lowest first; the top bit says that more follow. */
function writeVarint(value: bigint): number[] {
  const rest = value >> 7n
  return rest === 0n ? [Number(value)] : [Number(value & 127n) + 128, ...writeVarint(rest)]
}

function readWires(bytes: Uint8Array): Map<number, Wire[]> {
  const wires = new Map<number, Wire[]>()
  let position = 0

  const readVarint = (): bigint => {
    let value = 0n
    for (let shift = 0n; shift < 70n; shift += 7n) {
      const byte = bytes[position]
      if (byte === undefined) throw new TypeError('The message ends too early')
      position += 1
      value += BigInt(byte % 128) << shift
      if (byte < 128) return BigInt.asUintN(64, value)
    }
    throw new TypeError('A number is too long')
  }

  const readBytes = (): Uint8Array => {
    const length = Number(readVarint())
    if (length > bytes.length - position) throw new TypeError('The message ends too early')
    position += length
    return bytes.slice(position - length, position)
  }

  while (position < bytes.length) {
    const tag = Number(readVarint())
    const id = Math.floor(tag / 8)
    if (id === 0 || (tag % 8 !== 0 && tag % 8 !== 2)) throw new TypeError(`Unknown field tag: ${tag}`)
    const wire = tag % 8 === 0 ? readVarint() : readBytes()
    wires.set(id, [...(wires.get(id) ?? []), wire])
  }
  return wires
}

const expectNumber = (wire: Wire): bigint => (typeof wire === 'bigint' ? wire : refuse('Bytes', 'a number'))
const expectBytes = (wire: Wire): Uint8Array => (typeof wire === 'bigint' ? refuse(wire, 'bytes') : wire)

function refuse(value: unknown, expected: string): never {
  throw new TypeError(`${typeof value === 'object' ? 'The value' : String(value)} isn't ${expected}`)
}

function namesOf<Table extends object>(table: Table): (keyof Table)[] {
  const names: (keyof Table)[] = []
  for (const name in table) names.push(name)
  return names
}
