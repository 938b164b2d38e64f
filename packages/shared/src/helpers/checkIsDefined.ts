/*
 * Throws only for undefined and null, so 0, false and '' pass.
 */
import { KelvraLocalError } from '@shared/errors'

export function checkIsDefined<Value>(value: Value, message = 'A value is missing'): NonNullable<Value> {
  if (value === undefined || value === null) throw new KelvraLocalError(message)
  return value
}
