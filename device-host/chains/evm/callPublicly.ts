/*
 * Passes a JSON-RPC request on to the node only if its method is on the list of allowed ones, and
 * otherwise answers with an error itself.
 */
import { EVM_SAFE_RPC_METHODS } from '@shared/endpoints/EVM_SAFE_RPC_METHODS'
import type { JsonRpcAnswer } from '@shared/types/nodeProxy'
import { readText } from '../../readFields'
import { callNode } from '../callNode'

export const callPublicly = async ({
  nodeUrl,
  request: { id, params = [], ...rest },
}: {
  nodeUrl: string
  request: Record<string, unknown>
}): Promise<JsonRpcAnswer> => {
  const method = readText(rest, 'method')
  const requestId = typeof id === 'number' || typeof id === 'string' ? id : 0
  if ([...EVM_SAFE_RPC_METHODS, 'eth_simulateV1'].includes(method))
    return callNode({ nodeUrl, method, params, id: requestId })
  // JSON-RPC's code for a method that is not found.
  const error = { code: -32601, message: `The method ${method} is not available` }
  return { jsonrpc: '2.0', id: requestId, error }
}
