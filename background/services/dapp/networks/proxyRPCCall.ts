import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { parseRPCResponse } from '@shared/helpers/parseRPCResponse'

type NodeRequest = {
  id?: number | string
  method: string
  params?: unknown
  /** Of an indexer, which is asked by path. */
  url?: string
}

/** Has a network's node answer what a site wants to read. The answer is the list's first item. */
export async function proxyRPCCall({
  backgroundApi: { callServer, serviceNetwork },
  networkId,
  request,
  skipParseResponse,
  origin,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  request: NodeRequest
  /** The answers as they came, for nodes that don't speak JSON-RPC. */
  skipParseResponse?: boolean
  origin: string
}): Promise<unknown[]> {
  if (await serviceNetwork.isCustomNetwork({ networkId })) {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return [await vault.proxyJsonRPCCall(request)]
  }
  const body = [{ route: 'rpc', params: { ...request, id: request.id || 0 } }]
  const { data: answers } = await callServer('proxyNetwork', { networkId, body, origin })
  return skipParseResponse ? answers : answers.map(parseRPCResponse)
}
