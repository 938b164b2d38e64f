/*
 * Rebuilds a typed-data message by asking the app for one struct or one value at a time. Struct
 * definitions are read first, starting from the domain and the primary type, and collected in a
 * map that both readers share. Values come after that, because reading them looks the structs up
 * in the map and asks for no definitions. A value is asked for by a path of indexes that starts
 * with 0 for the domain or 1 for the message.
 */
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import type { TypedData } from '@chains/base/typedData/hashTypedData'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure } from '../../firmware/DeviceSide'

type FieldType = MessageOf<'EthereumFieldType'>

/** What the device asks the app for. */
type TypedDataSource = {
  getMembers: (struct: string) => Promise<MessageOf<'EthereumStructAck'>>
  getValue: (member_path: number[]) => Promise<MessageOf<'EthereumValueAck'>>
}

const { bytesToText, hexToBytes } = bytesHelpers

const refuse = (): never => {
  throw new DeviceFailure('Failure_DataError', 'Unreadable typed data')
}

/**
 * Sizes are told in bytes, while the names of integers count bits: UINT with size 32 becomes
 * uint256, BYTES with size 4 becomes bytes4. Arrays name their entries first, so an open array of
 * pairs of uint8 becomes uint8[2][].
 */
function nameType({ data_type, size, entry_type, struct_name }: FieldType): string {
  switch (data_type) {
    case 'UINT':
    case 'INT':
      return `${data_type.toLowerCase()}${(size ?? 0) * 8}`
    case 'BYTES':
      return `bytes${size ?? ''}`
    case 'ARRAY':
      return `${nameType(entry_type ?? {})}[${size ?? ''}]`
    case 'STRUCT':
      return struct_name ?? refuse()
    case undefined:
      return refuse()
    default:
      return data_type.toLowerCase()
  }
}

/**
 * Values arrive as hex without a prefix. An empty number is read as 0, since BigInt refuses a bare
 * 0x. INT is two's complement: ff with size 1 gives -1.
 */
function readValue({ data_type, size = 0 }: FieldType, value = ''): string | boolean {
  switch (data_type) {
    case 'UINT':
      return BigInt(`0x${value || 0}`).toString()
    case 'INT':
      return BigInt.asIntN(size * 8, BigInt(`0x${value || 0}`)).toString()
    case 'STRING':
      return bytesToText(hexToBytes(value))
    case 'BOOL':
      return value === '01'
    default:
      return `0x${value}`
  }
}

/** Reads the types that the data uses, then its values. */
export async function readTypedData(
  { getMembers, getValue }: TypedDataSource,
  primaryType: string,
): Promise<TypedData> {
  const members = new Map<string, { name: string; type: FieldType }[]>()

  async function readStruct(name: string): Promise<void> {
    if (members.has(name)) return
    const { members: told = [] } = await getMembers(name)
    // Stored before the members are followed, so that a struct that contains itself through an
    // array is found by the check above and the recursion ends.
    members.set(
      name,
      told.map(({ name: field = '', type = {} }) => ({ name: field, type })),
    )
    for (const { type = {} } of told) {
      let inner = type
      // Peels nested arrays down to what they hold, as only a struct at the core needs a
      // definition.
      while (inner.entry_type) inner = inner.entry_type
      if (inner.data_type === 'STRUCT') await readStruct(inner.struct_name ?? '')
    }
  }

  async function readFields(name: string, path: number[]): Promise<Record<string, unknown>> {
    const struct: Record<string, unknown> = {}
    for (const [place, field] of (members.get(name) ?? []).entries()) {
      const value = await readMember(field.type, [...path, place])
      // A missing value leaves its field out, but the field keeps its place, so the paths of later
      // fields don't shift.
      if (value !== undefined) struct[field.name] = value
    }
    return struct
  }

  async function readMember(type: FieldType, path: number[]): Promise<unknown> {
    const { value, is_missing } = await getValue(path)
    if (is_missing) return undefined
    if (type.data_type === 'STRUCT') return readFields(type.struct_name ?? '', path)
    if (type.data_type !== 'ARRAY') return readValue(type, value)
    const items: unknown[] = []
    // The value at an array's own path is its length in hex: 0003 leads to three more requests,
    // with paths that end in 0, 1 and 2.
    const length = Number(`0x${value || 0}`)
    while (items.length < length) items.push(await readMember(type.entry_type ?? {}, [...path, items.length]))
    return items
  }

  await readStruct('EIP712Domain')
  await readStruct(primaryType)
  const types = [...members].map(([name, fields]) => [
    name,
    fields.map((field) => ({ name: field.name, type: nameType(field.type) })),
  ])
  return {
    types: Object.fromEntries(types),
    primaryType,
    domain: await readFields('EIP712Domain', [0]),
    message: primaryType === 'EIP712Domain' ? {} : await readFields(primaryType, [1]),
  }
}
