import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import { readText } from '../../readFields'
import { callNode } from '../callNode'

/** A node may hold accounts of its own, and the test chain lets anyone change it: websites get neither. */
const isPublic = (method: string) =>
  /^(eth|net|web3)_/.test(method) && !/^eth_(accounts|sign|sendTransaction|sendUnsigned)/.test(method)

export const callPublicly = async ({
  nodeUrl,
  request: { id, params = [], ...rest },
}: {
  nodeUrl: string
  request: Record<string, unknown>
}): Promise<JsonRpcAnswer> => {
  const method = readText(rest, 'method')
  const requestId = typeof id === 'number' || typeof id === 'string' ? id : 0
  if (isPublic(method)) return callNode({ nodeUrl, method, params, id: requestId })
  const error = { code: -32601, message: `The method ${method} is not available` }
  return { jsonrpc: '2.0', id: requestId, error }
}
