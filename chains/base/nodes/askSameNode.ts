import type { VaultBackground } from '../types'
import { JsonRPCRequest } from './JsonRPCRequest'
import type { JsonRpcCall } from './JsonRPCRequest'
import { unwrapAnswer } from './readAnswer'

/** Like `askNode`, for questions whose answers only mean something together. Fails if one of them does. */
export async function askSameNode({
  backgroundApi: { serviceAccountProfile, serviceCustomRpc },
  networkId,
  calls,
  toUrl = (rpc) => rpc,
}: {
  backgroundApi: VaultBackground
  networkId: string
  calls: JsonRpcCall[]
  /** Where the user's own node takes them. */
  toUrl?: (rpc: string) => string
}): Promise<unknown[]> {
  const customRpc = await serviceCustomRpc.getCustomRpcForNetwork(networkId)
  if (customRpc?.enabled) {
    const answers = await new JsonRPCRequest(toUrl(customRpc.rpc)).batchCall(calls)
    const failed = answers.find((answer) => answer instanceof Error)
    if (failed) throw failed
    return answers
  }
  const body = calls.map(([method, params = []]) => ({ route: 'rpc', params: { method, params } }))
  return (await serviceAccountProfile.sendProxyRequest({ networkId, body })).map(unwrapAnswer)
}
