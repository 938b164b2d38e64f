import { CborTag, type CborValue } from '../cbor/cbor'
import { bytesHelpers } from '../helpers/bytesHelpers'

/** A record names its fields by numbers. What is undefined is left out. */
export const writeFields = (fields: Record<number, CborValue | undefined>): Map<CborValue, CborValue> => {
  const written = new Map<CborValue, CborValue>()
  for (const [key, value] of Object.entries(fields)) if (value !== undefined) written.set(BigInt(key), value)
  return written
}

/** Reads a record field by field. One that is missing, or of another kind than expected, makes it unreadable. */
export function openRecord(record: CborValue) {
  if (!(record instanceof Map)) throw new TypeError('Not a record')
  const refuse = (key: number): never => {
    throw new TypeError(`The record has no such field ${key}`)
  }
  /** Left to the caller to read. */
  const get = (key: number): CborValue | undefined => record.get(BigInt(key))
  const hex = (key: number): string => {
    const value = get(key)
    return value instanceof Uint8Array ? bytesHelpers.bytesToHex(value) : refuse(key)
  }
  return {
    has: (key: number): boolean => record.has(BigInt(key)),
    hex,
    text: (key: number): string => {
      const value = get(key)
      return typeof value === 'string' ? value : refuse(key)
    },
    number: (key: number): number => {
      const value = get(key)
      const number = typeof value === 'bigint' ? Number(value) : Number.NaN
      return Number.isSafeInteger(number) ? number : refuse(key)
    },
    flag: (key: number): boolean => {
      const value = get(key) ?? false
      return typeof value === 'boolean' ? value : refuse(key)
    },
    list: (key: number): CborValue[] => {
      const value = get(key)
      return Array.isArray(value) ? value : refuse(key)
    },
    value: get,
  }
}

export function readTag(value: CborValue | undefined, tag: bigint): CborValue {
  if (value instanceof CborTag && value.tag === tag) return value.value
  throw new TypeError(`Not tagged with ${tag}`)
}
