import { AbiCoder, concat, keccak256, toUtf8Bytes, ZeroHash } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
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

  function getFields(type: string): Field[] {
    const fields = types.get(type)
    if (!fields) throw new KelvraLocalError(`Typed data: unknown type "${type}"`)
    return fields
  }

  function addStructs(type: string, found: Set<string>): Set<string> {
    const name = type.replace(/\[.*$/, '')
    if (found.has(name) || !types.has(name)) return found
    found.add(name)
    for (const field of getFields(name)) addStructs(field.type, found)
    return found
  }

  function encodeType(type: string): string {
    const [, ...others] = addStructs(type, new Set())
    const write = (name: string) =>
      `${name}(${getFields(name).map((field) => `${field.type} ${field.name}`)})`
    return [type, ...others.toSorted()].map(write).join('')
  }

  function hashStruct(type: string, struct: Struct): string {
    const fields = getFields(type).filter(({ name }) => version === 4 || struct[name] !== undefined)
    const values = fields.map((field) => encodeValue({ ...field, value: struct[field.name] }))
    return keccak256(concat([keccak256(toUtf8Bytes(encodeType(type))), ...values]))
  }

  function encodeValue({ name, type, value }: Field & { value: unknown }): string {
    const misfit = () => new KelvraLocalError(`Typed data: "${name}" is no ${type}`)
    if (types.has(type)) {
      if (version === 4 && value == null) return ZeroHash
      if (!isPlainObject(value)) throw misfit()
      return hashStruct(type, value)
    }
    const [, itemType, length] = /^(.*)\[(\d*)\]$/.exec(type) ?? []
    if (itemType !== undefined) {
      if (version === 3) throw new KelvraLocalError('Typed data: lists need version 4')
      if (!Array.isArray(value) || (length && value.length !== Number(length))) throw misfit()
      return keccak256(concat(value.map((item) => encodeValue({ name, type: itemType, value: item }))))
    }
    if (value == null || !isReadableAs({ type, value })) throw misfit()
    if (['string', 'bytes', 'address'].includes(type) && typeof value !== 'string') throw misfit()
    return encodeAtom(type, value)
  }

  const domainHash = hashStruct(domainType, domain)
  return primaryType === domainType
    ? { domainHash }
    : { domainHash, messageHash: hashStruct(primaryType, message) }
}

function encodeAtom(type: string, value: unknown): string {
  const text = String(value)
  if (type === 'string') return keccak256(toUtf8Bytes(text))
  if (type === 'bytes') return keccak256(text)
  // Some chains have a checksum of their own, which the library would refuse.
  return AbiCoder.defaultAbiCoder().encode([type], [type === 'address' ? text.toLowerCase() : value])
}
