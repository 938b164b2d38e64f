import { KelvraError } from '@shared/errors'
import { isPlainObject } from './isPlainObject'

const plainTypes = ['undefined', 'boolean', 'number', 'string']

/** Whether a value may cross between a screen and the background. One that contains itself may not. */
export function isSerializable(value: unknown): boolean {
  return isPlain(value, [])
}

function isPlain(value: unknown, containers: readonly unknown[]): boolean {
  if (value === null || plainTypes.includes(typeof value) || value instanceof KelvraError) return true
  if (!Array.isArray(value) && !isPlainObject(value)) return false
  if (containers.includes(value)) return false
  const inside = [...containers, value]
  return Object.values(value).every((member) => isPlain(member, inside))
}
