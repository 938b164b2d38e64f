import { unwrapAnswer } from '../../base/nodes/readAnswer'
import type { VaultBackground } from '../../base/types'
import { ClientAlph } from './ClientAlph'

type Network = { backgroundApi: VaultBackground; networkId: string }

/** A call of the network's node, as its own client library names it. Nothing if the node has nothing to say. */
export async function callAlephium({
  backgroundApi,
  networkId,
  ...params
}: Network & { path: string; method: string; params: unknown[] }): Promise<unknown> {
  const body = [{ route: 'rpc', params }]
  const [answer] = await backgroundApi.serviceAccountProfile.sendProxyRequest({ networkId, body })
  return unwrapAnswer(answer)
}

/** Asks where transactions are sent to: the user's own node, or the one behind the wallet server. */
export async function askAlephium({
  url,
  ...call
}: Parameters<typeof callAlephium>[0] & { url: string }): Promise<unknown> {
  const { backgroundApi, networkId } = call
  const customRpc = await backgroundApi.serviceCustomRpc.getCustomRpcForNetwork(networkId)
  return customRpc?.enabled ? new ClientAlph({ url: customRpc.rpc }).get(url) : callAlephium(call)
}
