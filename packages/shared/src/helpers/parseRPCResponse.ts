import { JsonRPCResponseError, ResponseError } from '@shared/errors'
import { isPlainObject } from './isPlainObject'

/** The result in a node's answer. An answer that has none throws; `null` is one. */
export function parseRPCResponse(response: unknown): unknown {
  if (!isPlainObject(response)) {
    throw new ResponseError('Invalid JSON RPC response, typeof response should be an object', response)
  }
  const { error, result } = response
  // Some nodes send an empty error with each success.
  if (error !== undefined && error !== null) {
    const message = isPlainObject(error) && typeof error.message === 'string' ? `: ${error.message}` : ''
    throw new JsonRPCResponseError(`Error JSON RPC response${message}`, response)
  }
  if (result === undefined) {
    throw new ResponseError('Invalid JSON RPC response, result not found', response)
  }
  return result
}
