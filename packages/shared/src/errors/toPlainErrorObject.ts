import type { PlainError } from './PlainError'
import { readErrorFields } from './readErrorFields'

/** Whatever was caught, as data that can leave its context. */
export function toPlainErrorObject(error: unknown): PlainError {
  return { name: 'Error', message: '', ...readErrorFields(error) }
}
