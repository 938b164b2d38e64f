import { ETranslations } from '@shared/locale/ETranslations'
import { KelvraError } from './KelvraError'
import { quoting } from './quoteNode'

/** A failure as dapps know it: with a code of JSON-RPC. */
export class KelvraWeb3RpcError extends KelvraError {
  constructor(code: number, message: string) {
    super({ code, message })
  }
}

/** An answer that isn't JSON-RPC. It is kept in `data`, and the message is for developers. */
export class ResponseError extends KelvraError {
  constructor(message: string, response?: unknown) {
    super({ key: ETranslations.send_engine_internal_error, message, data: response })
  }
}

/** A node answered with an error. The whole answer is kept in `data`. Nodes speak English, so users read more than that. */
export class JsonRPCResponseError extends ResponseError {
  constructor(message: string, response?: unknown) {
    super(message, response)
    quoting(this)
  }
}
