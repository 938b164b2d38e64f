import type { VaultBackground } from '../types'

/** Like `askNode`, for chains whose nodes have a path for each question. The answers come in their order. */
export async function getFromNode({
  backgroundApi: { serviceAccountProfile, serviceCustomRpc },
  networkId,
  paths,
  getFromOwn,
}: {
  backgroundApi: VaultBackground
  networkId: string
  paths: string[]
  /** Asks the user's own node, which may have its own way to say "no". */
  getFromOwn: (question: { rpc: string; path: string }) => Promise<unknown>
}): Promise<unknown[]> {
  const customRpc = await serviceCustomRpc.getCustomRpcForNetwork(networkId)
  if (customRpc?.enabled) {
    const { rpc } = customRpc
    return Promise.all(paths.map((path) => getFromOwn({ rpc, path })))
  }
  const body = paths.map((url) => ({ route: 'rpc', params: { method: 'GET', params: [], url } }))
  return serviceAccountProfile.sendProxyRequest({ networkId, body })
}
