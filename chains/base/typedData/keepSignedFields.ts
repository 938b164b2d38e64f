import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { TypedData } from './hashTypedData'
import { listDomainFields } from './listDomainFields'

const domainType = 'EIP712Domain'

/** Few people see how much a number is that was written as hex, and a device shows the plain one. */
const writePlain = (type: string, value: unknown): unknown =>
  /^u?int/.test(type) && typeof value === 'string' && /^0x[0-9a-f]+$/i.test(value)
    ? BigInt(value).toString()
    : value

/** A dapp can add fields that no type has. They aren't signed, and must not stand before the user as if they were. */
export function keepSignedFields({ types, primaryType, domain, message }: TypedData): TypedData {
  const fieldsOf = new Map(Object.entries({ [domainType]: listDomainFields(domain), ...types }))

  function keep(type: string, value: unknown): unknown {
    const itemType = /^(.*)\[\d*\]$/.exec(type)?.[1]
    if (itemType !== undefined && Array.isArray(value)) return value.map((item) => keep(itemType, item))
    const fields = fieldsOf.get(type)
    return fields && isPlainObject(value) ? keepFields(fields, value) : writePlain(type, value)
  }

  function keepFields(fields: TypedData['types'][string], struct: Record<string, unknown>) {
    const signed = fields.filter(({ name }) => Object.hasOwn(struct, name))
    return Object.fromEntries(signed.map(({ name, type }) => [name, keep(type, struct[name])]))
  }

  const keepStruct = (type: string, struct: Record<string, unknown>) =>
    keepFields(fieldsOf.get(type) ?? [], struct)
  return {
    domain: keepStruct(domainType, domain),
    types,
    primaryType,
    // Data that is nothing but a domain has no message.
    message: primaryType === domainType ? {} : keepStruct(primaryType, message),
  }
}
