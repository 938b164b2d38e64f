import { isPlainObject } from '@shared/helpers/isPlainObject'
import { createTypeReader } from './createTypeReader'
import type { TypeShape } from './createTypeReader'
import type { TypedData } from './hashTypedData'
import { listDomainFields } from './listDomainFields'

type Fields = NonNullable<TypeShape['fields']>

const domainType = 'EIP712Domain'

/**
 * Few people see how much a number is that was written as hex, and a device shows the plain one. What is longer than the
 * largest number is refused later on, and would take long to write. An address counts without its "0x", too, and nobody
 * would take it for one.
 */
function writePlain(type: string, value: unknown): unknown {
  if (typeof value !== 'string') return value
  if (type === 'address' && /^(0x)?[0-9a-f]{40}$/i.test(value)) return `0x${value.slice(-40)}`
  return /^u?int/.test(type) && /^0x[0-9a-f]{1,64}$/i.test(value) ? BigInt(value).toString() : value
}

/** A dapp can add fields that no type has. They aren't signed, and must not stand before the user as if they were. */
export function keepSignedFields({ types, primaryType, domain, message }: TypedData): TypedData {
  const declared = { [domainType]: listDomainFields(domain), ...types }
  const readType = createTypeReader(new Map(Object.entries(declared)))
  const places = new Map<Fields, Map<string, number>>()

  /** A long list of small structs, each held against thousands of fields, would take for ever. */
  function findPlaces(fields: Fields): Map<string, number> {
    const found = places.get(fields) ?? new Map(fields.map(({ name }, place) => [name, place]))
    places.set(fields, found)
    return found
  }

  function keep(type: TypeShape, value: unknown): unknown {
    const { item, fields } = type
    if (item && Array.isArray(value)) return value.map((entry) => keep(item, entry))
    return fields && isPlainObject(value) ? keepFields(fields, value) : writePlain(type.name, value)
  }

  function keepFields(fields: Fields, struct: Record<string, unknown>) {
    const placeOf = findPlaces(fields)
    const signed = Object.keys(struct)
      .flatMap((name) => placeOf.get(name) ?? [])
      .toSorted((a, b) => a - b)
      .map((place) => fields[place])
    return Object.fromEntries(signed.map(({ name, type }) => [name, keep(type, struct[name])]))
  }

  const keepStruct = (type: string, struct: Record<string, unknown>) =>
    keepFields(readType(type).fields ?? [], struct)
  return {
    domain: keepStruct(domainType, domain),
    types,
    primaryType,
    // Data that is nothing but a domain has no message.
    message: primaryType === domainType ? {} : keepStruct(primaryType, message),
  }
}
