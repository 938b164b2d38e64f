import { UnreadableAnswerError } from '@shared/errors'
import type { VaultBackground } from '../types'
import { JsonRPCRequest } from './JsonRPCRequest'
import type { JsonRpcParams } from './JsonRPCRequest'
import { unwrapAnswer } from './readAnswer'

/** Asks where transactions are sent to: the user's own node, or the one behind the wallet server. */
export async function askNode({
  backgroundApi: { serviceAccountProfile, serviceCustomRpc },
  networkId,
  method,
  params,
}: {
  backgroundApi: VaultBackground
  networkId: string
  method: string
  params: JsonRpcParams
}): Promise<unknown> {
  const customRpc = await serviceCustomRpc.getCustomRpcForNetwork(networkId)
  if (customRpc?.enabled) return new JsonRPCRequest(customRpc.rpc).call(method, params)
  const body = [{ route: 'rpc', params: { method, params } }]
  const [answer] = await serviceAccountProfile.sendProxyRequest({ networkId, body })
  // Null is the node's "no"; an answer without any says nothing.
  if (answer === undefined) throw new UnreadableAnswerError('The node gave no answer')
  return unwrapAnswer(answer)
}
