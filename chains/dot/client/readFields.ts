/*
 * Gives a node's answer back if it is text, else throws an error naming the method.
 */
import { KelvraLocalError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'

export 
export function readText(method: string, value: unknown): string {
  if (typeof value !== 'string') throw new KelvraLocalError(`The node gave no readable answer to ${method}`)
  return value
}
