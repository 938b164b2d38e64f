import { KelvraError } from './KelvraError'

/** A failure as dapps know it: with a code of JSON-RPC. */
export class KelvraWeb3RpcError extends KelvraError {
  constructor(code: number, message: string) {
    super({ code, message })
  }
}

/** An answer that isn't JSON-RPC. It is kept in `data`. */
export class ResponseError extends KelvraError {
  constructor(message: string, response?: unknown) {
    super({ message, data: response })
  }
}

/** A node answered with an error. The whole answer is kept in `data`. */
export class JsonRPCResponseError extends ResponseError {}
