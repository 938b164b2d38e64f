import { web3Errors } from '@bridge/web3Errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'

/** What the node itself said: sites' libraries look there for a contract's reason to refuse a call. */
export function toNodeError(error: unknown): unknown {
  const reply = error instanceof Error && 'data' in error ? error.data : undefined
  const said = isPlainObject(reply) ? reply.error : undefined
  if (!isPlainObject(said)) return error
  const { code, message, data } = said
  if (typeof code !== 'number' || typeof message !== 'string') return error
  return web3Errors.provider.custom({ code, message, data })
}
