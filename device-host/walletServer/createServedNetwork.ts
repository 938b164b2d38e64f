import { FetchRequest, JsonRpcProvider, Network } from 'ethers'
import type { NetworkSettings } from './parseSettings'

export type ServedNetwork = NetworkSettings & { chainId: string; nodeUrl: string; node: JsonRpcProvider }

/** Calls made at the same moment go to the node as one request; nothing it says is kept. */
export const createServedNetwork = ({
  settings,
  defaultNodeUrl,
}: {
  settings: NetworkSettings
  defaultNodeUrl?: string
}): ServedNetwork => {
  const nodeUrl = settings.nodeUrl ?? defaultNodeUrl
  if (!nodeUrl) throw new TypeError(`The settings name no node for ${settings.name}`)
  const chainId = settings.id.replace('evm--', '')
  const request = new FetchRequest(nodeUrl)
  request.timeout = 20_000
  const node = new JsonRpcProvider(request, Network.from(BigInt(chainId)), {
    staticNetwork: true,
    cacheTimeout: -1,
    batchStallTime: 0,
  })
  return { ...settings, chainId, nodeUrl, node }
}
