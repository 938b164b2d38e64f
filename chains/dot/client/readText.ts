/*
 * Lets a node's answer through only if it is text, else throws, naming the method.
 */
import { UnreadableAnswerError } from '@shared/errors'

export function readText(method: string, value: unknown): string {
  if (typeof value !== 'string')
    throw new UnreadableAnswerError(`The node gave no readable answer to ${method}`)
  return value
}
