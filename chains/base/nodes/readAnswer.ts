import { JsonRPCResponseError, ResponseError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { isPlainObject } from '@shared/helpers/isPlainObject'

export type Answer = { result: unknown } | { error: ResponseError }

/** The result in one answer of a node, or the error that stands in its place. */
export function readAnswer(answer: unknown): Answer {
  if (isPlainObject(answer)) {
    const { result, error, message: gatewayWords } = answer
    if (error != null) {
      const words = isPlainObject(error) ? error.message || error.code : error
      return { error: new JsonRPCResponseError(String(words || ''), answer) }
    }
    if (result !== undefined) return { result }
    // What stands before a node speaks no JSON-RPC when it wants a key, or fewer requests. It proves no refusal.
    if (typeof gatewayWords === 'string') return { error: quoting(new ResponseError(gatewayWords, answer)) }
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
