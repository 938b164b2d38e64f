import { KelvraLocalError } from '@shared/errors'
import { isSerializable } from './isSerializable'

export function ensureSerializable(value: unknown): void {
  if (!isSerializable(value)) {
    throw new KelvraLocalError('The value holds more than plain data and can not leave its side of the app')
  }
}
