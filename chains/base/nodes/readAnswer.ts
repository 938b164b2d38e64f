import { JsonRPCResponseError, ResponseError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

export type Answer = { result: unknown } | { error: ResponseError }

/** The result in one answer of a node, or the error that stands in its place. */
export function readAnswer(answer: unknown): Answer {
  if (isPlainObject(answer)) {
    const { result, error } = answer
    if (error != null) {
      const message = isPlainObject(error) ? error.message : error
      return { error: new JsonRPCResponseError(String(message || 'The node refused the call'), answer) }
    }
    if (result !== undefined) return { result }
  }
  return { error: new ResponseError('The node gave no readable answer', answer) }
}
