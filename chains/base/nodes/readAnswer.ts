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

/** For some networks the wallet server gives the result, for others the node's answer around it. */
export function unwrapAnswer(reply: unknown): unknown {
  if (!isPlainObject(reply) || reply.jsonrpc === undefined) return reply
  const answer = readAnswer(reply)
  if ('error' in answer) throw answer.error
  return answer.result
}
