/*
 * Turns EIP-712 typed data into the answers that the device needs while it signs. It describes the
 * members of a struct with their types, and it follows a path of positions through the data to a
 * value, which it writes as hex. Positions count the members in the order in which the types list
 * them, so the types must stay the same between a description and the values that follow.
 */
import BigNumber from 'bignumber.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { MessageOf } from '../../../protocol/messageTable'
import { TypedError } from '../../definitions/HardwareError'

/** By EIP-712. */
export type EvmTypedData = {
  types: Record<string, { name: string; type: string }[]>
  primaryType: string
  domain: Record<string, unknown>
  message: Record<string, unknown>
}

type Types = EvmTypedData['types']

const simpleTypes = { string: 'STRING', bool: 'BOOL', address: 'ADDRESS' } as const
/**
 * Asks for an own property, so that inherited names such as toString don't count as types.
 */
const isSimple = (name: string): name is keyof typeof simpleTypes => Object.hasOwn(simpleTypes, name)

/**
 * The first part is greedy, so the last brackets come off first: uint8[2][3] gives uint8[2] and 3,
 * and the recursion in getFieldType handles the rest.
 */
const readList = (name: string) => /^(.+)\[(\d*)\]$/.exec(name)
const readInteger = (name: string) => /^(u?int)(\d+)$/.exec(name)
const readBytes = (name: string) => /^bytes(\d*)$/.exec(name)

/** A list without a length has no size. */
const toSize = (digits = '') => Number(digits) || undefined

/** Describes a type to the device. */
export function getFieldType(name: string, types: Types): MessageOf<'EthereumFieldType'> {
  const list = readList(name)
  if (list)
    return { data_type: 'ARRAY', size: toSize(list[2]), entry_type: getFieldType(list[1] ?? '', types) }
  // Names give bits and the device wants bytes, so uint64 has size 8.
  const integer = readInteger(name)
  if (integer)
    return { data_type: integer[1] === 'uint' ? 'UINT' : 'INT', size: Math.floor(Number(integer[2]) / 8) }
  const bytes = readBytes(name)
  if (bytes) return { data_type: 'BYTES', size: toSize(bytes[1]) }
  if (isSimple(name)) return { data_type: simpleTypes[name] }
  const members = Object.hasOwn(types, name) ? types[name] : undefined
  // The size of a struct is its number of members, not of bytes.
  if (members) return { data_type: 'STRUCT', size: members.length, struct_name: name }
  throw TypedError('Runtime', `No type definition specified: ${name}`)
}

const overflow = (value: BigNumber, byteSize: number) =>
  TypedError('Runtime', `Overflow when trying to convert number ${value.toFixed()} into ${byteSize} bytes`)

function twosComplement(value: BigNumber, byteSize: number): BigNumber {
  if (byteSize < 1 || byteSize > 32) {
    throw TypedError('Runtime', 'Int byte size must be between 1 and 32 (8 and 256 bits)')
  }
  // For one byte, half is 128, so -128 to 127 fit and 128 overflows. A negative value gets 256
  // added: -1 becomes 255.
  const half = new BigNumber(2).pow(8 * byteSize - 1)
  if (value.gte(half) || value.lt(half.negated())) throw overflow(value, byteSize)
  return value.isNegative() ? value.plus(half.times(2)) : value
}

/**
 * Gives hex of exactly byteSize bytes, with zeroes in front, or throws: 1 in two bytes is 0001.
 */
export function intToHex(value: unknown, byteSize: number, isSigned: boolean): string {
  // Going through text lets in numbers, bigints and 0x strings alike. Text that is no number
  // becomes NaN, which the next check refuses.
  const number = new BigNumber(String(value))
  if (!number.isInteger()) throw TypedError('Runtime', `Not a whole number: ${String(value)}`)
  const unsigned = isSigned ? twosComplement(number, byteSize) : number
  if (unsigned.lt(0)) {
    throw TypedError('Runtime', `Cannot convert negative number to unsigned interger: ${number.toFixed()}`)
  }
  const digits = unsigned.toString(16)
  // 256 is 100 in hex, three digits where one byte has room for two.
  if (digits.length > byteSize * 2) throw overflow(number, byteSize)
  return digits.padStart(byteSize * 2, '0')
}

/** A plain value as the device takes it: hex of its bytes. */
export function encodeData(type: string, value: unknown): string {
  if (readBytes(type) || type === 'address') return hexHelpers.stripHexPrefix(String(value))
  if (type === 'string') return bytesHelpers.textToHex(String(value))
  const integer = readInteger(type)
  if (integer) return intToHex(value, Math.ceil(Number(integer[2]) / 8), integer[1] === 'int')
  if (type === 'bool') return value ? '01' : '00'
  // Struct and list types have no direct encoding and end here.
  throw TypedError('Runtime', `Unsupported data type for direct field encoding: ${type}`)
}

export const describeMembers = (name: string, types: Types): MessageOf<'EthereumStructAck'> => {
  // Fails where it isn't defined.
  getFieldType(name, types)
  return {
    members: types[name]?.map((field) => ({ name: field.name, type: getFieldType(field.type, types) })),
  }
}

/** What stands at the end of the device's way through the data. */
export function readMember(data: EvmTypedData, [root, ...places]: number[]): MessageOf<'EthereumValueAck'> {
  // The first position picks the tree: 0 is the domain, otherwise it is the message.
  const start: [string, unknown] =
    root === 0 ? ['EIP712Domain', data.domain] : [data.primaryType, data.message]
  const [type, value] = places.reduce(([name, parent], place) => {
    // In a list, a place is the index of an item; in a struct, it is the position of a member,
    // whose name then finds the value. If the second member of the primary type is a string[], the
    // path 1, 1, 4 leads to its fifth item.
    const itemType = readList(name)?.[1]
    const member = itemType ? { name: place, type: itemType } : data.types[name]?.[place]
    if (!member || typeof parent !== 'object' || parent === null) {
      throw TypedError('Runtime', 'The device asks for a value that is not there')
    }
    const found: [string, unknown] = [member.type, Reflect.get(parent, member.name)]
    return found
  }, start)

  // Has to come before the encoding, where String would turn undefined into text.
  if (value === undefined || value === null) return { is_missing: true }
  // A list is answered with its length in two bytes, 3 as 0003, so more than 65535 items overflow.
  if (Array.isArray(value)) return { value: intToHex(value.length, 2, false) }
  // A struct has no value of its own, so its answer is empty.
  return Object.hasOwn(data.types, type) ? {} : { value: encodeData(type, value) }
}
