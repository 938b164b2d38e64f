import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import { readFields, readText } from '../readFields'
import type { CallContext } from './Call'
import { callNode } from './chain/callNode'
import { readNetwork } from './readInput'
import { WalletServerError } from './WalletServerError'

/** A node may hold accounts of its own, and the test chain lets anyone change it: websites get neither. */
const isPublic = (method: string) =>
  /^(eth|net|web3)_/.test(method) && !/^eth_(accounts|sign|sendTransaction|sendUnsigned)/.test(method)

/** Hands a list of requests to the node; the answers come in the same order. */
export const passOn = async (context: CallContext): Promise<JsonRpcAnswer[]> => {
  const { nodeUrl } = readNetwork(context)
  const { body } = context.input
  if (!Array.isArray(body))
    throw new WalletServerError({ code: 400, message: 'A list of requests is needed' })
  return Promise.all(
    body.map(async (item) => {
      const { params: request } = readFields(item)
      const { id, params, ...rest } = readFields(request)
      const method = readText(rest, 'method')
      const requestId = typeof id === 'number' || typeof id === 'string' ? id : 0
      if (isPublic(method)) return callNode({ nodeUrl, method, params: params ?? [], id: requestId })
      const error = { code: -32601, message: `The method ${method} is not available` }
      return { jsonrpc: '2.0', id: requestId, error }
    }),
  )
}
