import { AbiCoder, concat, keccak256, ParamType, toUtf8Bytes, ZeroHash } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { createTypeReader } from './createTypeReader'
import type { TypeShape } from './createTypeReader'
import { isReadableAs } from './isReadableAs'
import { listDomainFields } from './listDomainFields'

type Field = { name: string; type: string }
type Struct = Record<string, unknown>

export type TypedData = {
  types: Record<string, Field[]>
  primaryType: string
  domain: Struct
  message: Struct
}

type Rules = {
  version: 3 | 4
  /** Some chains have a name of their own for it. */
  domainType?: string
}

/**
 * Letters and bytes that are signed though nobody wrote them: types with the text of all that they refer to, and structs
 * with each that they lack. Many types that refer to one another, or long lists of empty structs, would take for ever.
 */
const mostUnwritten = 5_000_000

/**
 * The EIP-712 digest. Version 3, which old dapps still ask for, leaves missing fields out and knows no lists. Version 4
 * knows lists, and types that contain themselves, where a missing struct ends the chain. Types that nothing refers to
 * don't matter.
 */
export function hashTypedData(data: TypedData & Rules): string {
  const { domainHash, messageHash = '0x' } = hashTypedDataParts(data)
  return keccak256(concat(['0x1901', domainHash, messageHash]))
}

/** What the digest is made of. Data that is nothing but a domain has no message. */
export function hashTypedDataParts(data: TypedData & Rules): {
  domainHash: string
  messageHash?: string
} {
  const { primaryType, domain, message, version, domainType = 'EIP712Domain' } = data
  const types = new Map(Object.entries(data.types))
  if (!types.has(domainType)) types.set(domainType, listDomainFields(domain))
  const readType = createTypeReader(types)
  const typeHashes = new Map<TypeShape, string>()
  let unwritten = 0

  function addUnwritten(length: number): void {
    unwritten += length
    if (unwritten > mostUnwritten) throw new KelvraLocalError('Typed data: too many types or missing values')
  }

  function addStructs(type: TypeShape, found: Set<TypeShape>): Set<TypeShape> {
    if (type.item) return addStructs(type.item, found)
    if (!type.fields || found.has(type)) return found
    found.add(type)
    for (const field of type.fields) addStructs(field.type, found)
    return found
  }

  function encodeType(type: TypeShape): string {
    const [, ...others] = addStructs(type, new Set())
    const write = (name: string) =>
      `${name}(${types.get(name)?.map((field) => `${field.type} ${field.name}`)})`
    return [type.name, ...others.map(({ name }) => name).toSorted()].map(write).join('')
  }

  function hashType(type: TypeShape): string {
    const known = typeHashes.get(type)
    if (known) return known
    const text = encodeType(type)
    addUnwritten(text.length)
    const hash = keccak256(toUtf8Bytes(text))
    typeHashes.set(type, hash)
    return hash
  }

  function hashStruct(type: TypeShape, struct: Struct): string {
    if (!type.fields) throw new KelvraLocalError(`Typed data: unknown type "${type.name}"`)
    const fields = type.fields.filter(({ name }) => version === 4 || struct[name] !== undefined)
    const values = fields.map((field) => encodeValue({ ...field, value: struct[field.name] }))
    return keccak256(concat([hashType(type), ...values]))
  }

  function encodeValue({ name, type, value }: { name: string; type: TypeShape; value: unknown }): string {
    const misfit = () => new KelvraLocalError(`Typed data: "${name}" is no ${type.name}`)
    if (type.fields) {
      if (version === 4 && value == null) {
        addUnwritten(32)
        return ZeroHash
      }
      if (!isPlainObject(value)) throw misfit()
      return hashStruct(type, value)
    }
    const { item, length } = type
    if (item) {
      if (version === 3) throw new KelvraLocalError('Typed data: lists need version 4')
      if (!Array.isArray(value) || value.length !== (length ?? value.length)) throw misfit()
      return keccak256(concat(value.map((entry) => encodeValue({ name, type: item, value: entry }))))
    }
    // The library takes "uint000…8" for a type, and reads it anew for each value.
    if (type.name.length > 'uint256'.length) throw misfit()
    if (value == null || !isReadableAs({ type: type.name, value })) throw misfit()
    if (['string', 'bytes', 'address'].includes(type.name) && typeof value !== 'string') throw misfit()
    return encodeAtom(type.name, value)
  }

  const domainHash = hashStruct(readType(domainType), domain)
  return primaryType === domainType
    ? { domainHash }
    : { domainHash, messageHash: hashStruct(readType(primaryType), message) }
}

const atoms = new Map<string, ParamType>()

/** Reading a type takes longer than writing its value. */
function readAtom(type: string): ParamType {
  const atom = atoms.get(type) ?? ParamType.from(type)
  atoms.set(type, atom)
  return atom
}

function encodeAtom(type: string, value: unknown): string {
  const text = String(value)
  if (type === 'string') return keccak256(toUtf8Bytes(text))
  if (type === 'bytes') return keccak256(text)
  // Some chains have a checksum of their own, which the library would refuse.
  const atom = type === 'address' ? text.toLowerCase() : value
  return AbiCoder.defaultAbiCoder().encode([readAtom(type)], [atom])
}
