import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { TypedData } from './hashTypedData'

type Field = { name: string; type: string }

const isField = (value: unknown): value is Field =>
  isPlainObject(value) && typeof value.name === 'string' && typeof value.type === 'string'

const isFields = (value: unknown): value is Field[] => Array.isArray(value) && value.every(isField)

/**
 * A type is signed as one text, such as "Order(address token,uint256 amount)". A name that holds a part of such a text
 * makes a permit of what looks like something else, and shows neither its token nor its amount.
 */
const isName = (text: string): boolean => !/[\s(),]/.test(text)

/** Each list in a list is read by itself, and no contract has that many. */
const isTypeName = (text: string): boolean => isName(text) && !/(\[\d*\]){9}/.test(text)

const isTypes = (value: unknown): value is Record<string, Field[]> =>
  isPlainObject(value) &&
  Object.entries(value).every(
    ([type, fields]) =>
      isName(type) &&
      isFields(fields) &&
      fields.every((field) => isName(field.name) && isTypeName(field.type)),
  )

function parse(message: unknown): unknown {
  if (typeof message !== 'string') return message
  try {
    return JSON.parse(message)
  } catch {
    throw new KelvraLocalError('Typed data is not valid JSON')
  }
}

/** What a dapp asks to have signed by EIP-712, checked for its form. */
export function readTypedData(message: unknown): TypedData {
  const data = parse(message)
  if (isPlainObject(data)) {
    const { types, primaryType, domain = {}, message: content = {} } = data
    if (
      isTypes(types) &&
      typeof primaryType === 'string' &&
      isPlainObject(domain) &&
      isPlainObject(content)
    ) {
      return { types, primaryType, domain, message: content }
    }
  }
  throw new KelvraLocalError('Typed data needs types, a primaryType, a domain and a message')
}

export function readLegacyTypedData(message: unknown): (Field & { value?: unknown })[] {
  const fields = parse(message)
  if (!isFields(fields) || fields.length === 0)
    throw new KelvraLocalError('Typed data needs a list of fields')
  return fields
}
