import { KelvraError } from './KelvraError'
import { quoteNode } from './quoteNode'

/** A failure as dapps know it: with a code of JSON-RPC. */
export class KelvraWeb3RpcError extends KelvraError {
  constructor(code: number, message: string) {
    super({ code, message })
  }
}

/** An answer that isn't JSON-RPC. It is kept in `data`. Nodes speak English, so users read more than their words. */
export class ResponseError extends KelvraError {
  constructor(message: string, response?: unknown) {
    super({ ...quoteNode(message), message, data: response })
  }
}

/** A node answered with an error. The whole answer is kept in `data`. */
export class JsonRPCResponseError extends ResponseError {}
