import { JsonRPCResponseError, ResponseError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { ETranslations } from '@shared/locale/ETranslations'
import { saysTooManyRequests } from './saysTooManyRequests'

export type Answer = { result: unknown } | { error: ResponseError }

/** Users read that in their own language, and whoever asks again waits. */
const markLimit = <Marked extends ResponseError>(error: Marked, code?: unknown): Marked =>
  saysTooManyRequests({ text: error.message, code })
    ? Object.assign(error, { key: ETranslations.global_request_limit })
    : error

/** The result in one answer of a node, or the error that stands in its place. */
export function readAnswer(answer: unknown): Answer {
  if (isPlainObject(answer)) {
    const { result, error, message: gatewayWords } = answer
    if (error != null) {
      const { message, code } = isPlainObject(error) ? error : { message: error }
      const text = String(message || code || '')
      return { error: markLimit(new JsonRPCResponseError(text, answer), code) }
    }
    if (result !== undefined) return { result }
    // What stands before a node speaks no JSON-RPC when it wants a key, or fewer requests. It proves no refusal.
    if (typeof gatewayWords === 'string') {
      return { error: markLimit(quoting(new ResponseError(gatewayWords, answer))) }
    }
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
