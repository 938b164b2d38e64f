import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'

const refuse = (): never => {
  throw new KelvraLocalError('invalidParams')
}

const readList = (values: unknown[]): Uint8Array => {
  const isByte = (value: unknown) => /^\d{1,3}$/.test(String(value)) && Number(value) < 256
  return values.length > 0 && values.every(isByte) ? Uint8Array.from(values, Number) : refuse()
}

/** Sites write bytes as a list, as an object that once was one, as decimal numbers with commas, and as hex. */
export function readBytes(value: unknown): Uint8Array {
  if (Array.isArray(value)) return readList(value)
  if (isPlainObject(value)) return readList(Object.values(value))
  if (typeof value !== 'string' || !value) return refuse()
  return value.includes(',') ? readList(value.split(',')) : bytesHelpers.hexToBytes(value)
}
