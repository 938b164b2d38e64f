import type { VaultBackground } from '../types'

/** Like `askNode`, for chains whose nodes have a path for each question. */
export async function getFromNode({
  backgroundApi: { serviceAccountProfile, serviceCustomRpc },
  networkId,
  path: url,
  getFromOwn,
}: {
  backgroundApi: VaultBackground
  networkId: string
  path: string
  /** Asks the user's own node, which may have its own way to say "no". */
  getFromOwn: (question: { rpc: string; path: string }) => Promise<unknown>
}): Promise<unknown> {
  const customRpc = await serviceCustomRpc.getCustomRpcForNetwork(networkId)
  if (customRpc?.enabled) return getFromOwn({ rpc: customRpc.rpc, path: url })
  const body = [{ route: 'rpc', params: { method: 'GET', params: [], url } }]
  const [answer] = await serviceAccountProfile.sendProxyRequest({ networkId, body })
  return answer
}
