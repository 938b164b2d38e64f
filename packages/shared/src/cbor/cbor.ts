import { concatBytes } from '@noble/hashes/utils.js'
import { bytesHelpers } from '../helpers/bytesHelpers'

// CBOR by RFC 8949, written in its deterministic encoding.

const { bytesToHex, bytesToText, hexToBytes, utf8ToBytes } = bytesHelpers

/** Whole numbers are always bigint, however small: a map's key 1 and a read 1 are the same then. */
export type CborValue =
  | bigint
  | string
  | Uint8Array
  | boolean
  | null
  | CborValue[]
  | Map<CborValue, CborValue>
  | CborTag

/** Says what the value within means. */
export class CborTag {
  readonly tag: bigint
  readonly value: CborValue

  constructor(tag: bigint, value: CborValue) {
    this.tag = tag
    this.value = value
  }
}

const enum Kind {
  Whole,
  Negative,
  Bytes,
  Text,
  List,
  Map,
  Tag,
  Simple,
}

const simpleValues = new Map<bigint, CborValue>([
  [20n, false],
  [21n, true],
  [22n, null],
])
/** Of numbers that need more than 64 bits. */
const bigTags = { whole: 2n, negative: 3n }
const indefinite = 31
const longest = 2n ** 64n

/** One value has one writing: numbers as short as can be, lengths told before, and maps in the order of their keys. */
export function writeCbor(value: CborValue): Uint8Array {
  if (typeof value === 'bigint') return writeNumber(value)
  if (typeof value === 'string') return writeString(Kind.Text, utf8ToBytes(value))
  if (value instanceof Uint8Array) return writeString(Kind.Bytes, value)
  if (value instanceof CborTag) return concatBytes(writeHead(Kind.Tag, value.tag), writeCbor(value.value))
  if (value instanceof Map) return writeMap(value)
  if (Array.isArray(value)) {
    return concatBytes(writeHead(Kind.List, BigInt(value.length)), ...value.map(writeCbor))
  }
  const [simple] = [...simpleValues].find(([, known]) => known === value) ?? []
  if (simple === undefined) throw new TypeError(`CBOR has no ${typeof value} here`)
  return writeHead(Kind.Simple, simple)
}

function writeNumber(value: bigint): Uint8Array {
  const isNegative = value < 0n
  const rest = isNegative ? -1n - value : value
  if (rest < longest) return writeHead(isNegative ? Kind.Negative : Kind.Whole, rest)
  const digits = rest.toString(16)
  const bytes = hexToBytes(digits.padStart(digits.length + (digits.length % 2), '0'))
  return writeCbor(new CborTag(isNegative ? bigTags.negative : bigTags.whole, bytes))
}

const writeString = (kind: Kind, bytes: Uint8Array): Uint8Array =>
  concatBytes(writeHead(kind, BigInt(bytes.length)), bytes)

function writeMap(map: ReadonlyMap<CborValue, CborValue>): Uint8Array {
  const entries = [...map].map(([key, value]) => ({ key: writeCbor(key), value: writeCbor(value) }))
  const sorted = entries
    .map((entry) => ({ ...entry, order: bytesToHex(entry.key) }))
    .toSorted((a, b) => (a.order < b.order ? -1 : 1))
  checkAreDifferent(sorted.map(({ order }) => order))
  return concatBytes(
    writeHead(Kind.Map, BigInt(map.size)),
    ...sorted.flatMap(({ key, value }) => [key, value]),
  )
}

/** A Map itself takes equal lists, and equal bytes, for different keys. */
function checkAreDifferent(keys: string[]): void {
  if (new Set(keys).size < keys.length) throw new TypeError('A map has one key twice')
}

/** The kind, and a number in as few bytes as it needs. */
function writeHead(kind: Kind, number: bigint): Uint8Array {
  const power = [0, 1, 2, 3].find((candidate) => number < 2n ** BigInt(8 * 2 ** candidate))
  if (power === undefined || number < 0n) throw new RangeError(`CBOR can't hold the number ${number} here`)
  if (number < 24n) return Uint8Array.of(kind * 32 + Number(number))
  const digits = number.toString(16).padStart(2 * 2 ** power, '0')
  return Uint8Array.of(kind * 32 + 24 + power, ...hexToBytes(digits))
}

/** Takes any writing, also one that says where a list ends only behind it. There must be one value and nothing else. */
export function readCbor(bytes: Uint8Array): CborValue {
  const { readValue, checkIsDone } = createReader(bytes)
  const value = readValue()
  checkIsDone()
  return value
}

/**
 * The items of a list, or a map's keys and values in turn, each as it is written: what somebody has signed or hashed must
 * not be written anew.
 */
export function splitCbor(bytes: Uint8Array): Uint8Array[] {
  const { readHead, readList, readValue, getPosition, checkIsDone } = createReader(bytes)
  const { kind, number } = readHead()
  if (kind !== Kind.List && kind !== Kind.Map) throw new TypeError('This CBOR value has no parts')
  const readPart = (): Uint8Array => {
    const start = getPosition()
    readValue()
    return bytes.slice(start, getPosition())
  }
  const readEntry = () => [readPart(), ...(kind === Kind.Map ? [readPart()] : [])]
  const parts = readList(number, readEntry).flat()
  checkIsDone()
  return parts
}

function createReader(bytes: Uint8Array) {
  let position = 0

  const take = (length: number): Uint8Array => {
    if (length > bytes.length - position) throw new TypeError('The CBOR ends too early')
    position += length
    return bytes.subarray(position - length, position)
  }

  const readHead = (): { kind: Kind; number: bigint | undefined } => {
    const [first = 0] = take(1)
    const [kind, info] = [first >> 5, first & 31]
    if (info < 24) return { kind, number: BigInt(info) }
    if (info === indefinite) return { kind, number: undefined }
    if (info > 27) throw new TypeError(`No CBOR begins with ${first}`)
    return { kind, number: BigInt(`0x${bytesToHex(take(2 ** (info - 24)))}`) }
  }

  const isAtEnd = (): boolean => {
    const isEnd = bytes[position] === Kind.Simple * 32 + indefinite
    if (isEnd) position += 1
    return isEnd
  }

  const readString = (kind: Kind, length: bigint | undefined): Uint8Array => {
    if (length !== undefined) return Uint8Array.from(take(Number(length)))
    const parts: Uint8Array[] = []
    while (!isAtEnd()) {
      const part = readHead()
      if (part.kind !== kind || part.number === undefined) throw new TypeError('Not a part of a CBOR string')
      parts.push(take(Number(part.number)))
    }
    return concatBytes(...parts)
  }

  const readList = <Item>(length: bigint | undefined, readItem: () => Item): Item[] => {
    const items: Item[] = []
    while (length === undefined ? !isAtEnd() : items.length < length) items.push(readItem())
    return items
  }

  const readMap = (length: bigint | undefined): Map<CborValue, CborValue> => {
    const entries = readList(length, (): [CborValue, CborValue] => [readValue(), readValue()])
    // Who takes the first of two and who takes the last would read two messages.
    checkAreDifferent(entries.map(([key]) => bytesToHex(writeCbor(key))))
    return new Map(entries)
  }

  const readTag = (tag: bigint): CborValue => {
    const value = readValue()
    if (tag !== bigTags.whole && tag !== bigTags.negative) return new CborTag(tag, value)
    if (!(value instanceof Uint8Array)) throw new TypeError('A big number has no bytes')
    const number = BigInt(`0x0${bytesToHex(value)}`)
    return tag === bigTags.whole ? number : -1n - number
  }

  const readValue = (): CborValue => {
    const { kind, number } = readHead()
    if (kind === Kind.Bytes) return readString(kind, number)
    if (kind === Kind.Text) return bytesToText(readString(kind, number))
    if (kind === Kind.List) return readList(number, readValue)
    if (kind === Kind.Map) return readMap(number)
    if (number === undefined) throw new TypeError('This CBOR value needs a length')
    if (kind === Kind.Whole) return number
    if (kind === Kind.Negative) return -1n - number
    if (kind === Kind.Tag) return readTag(number)
    const value = simpleValues.get(number)
    if (value === undefined) throw new TypeError(`Unknown CBOR value: ${number}`)
    return value
  }

  const checkIsDone = (): void => {
    if (position < bytes.length) throw new TypeError('Something follows the CBOR value')
  }
  return { readHead, readList, readValue, getPosition: () => position, checkIsDone }
}
