import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

export const readFields = (value: unknown): Record<string, unknown> => (isPlainObject(value) ? value : {})

export function readText(method: string, value: unknown): string {
  if (typeof value !== 'string') throw new KelvraLocalError(`The node gave no readable answer to ${method}`)
  return value
}
