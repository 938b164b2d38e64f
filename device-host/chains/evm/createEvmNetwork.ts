import { FetchRequest, JsonRpcProvider, Network } from 'ethers'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type EvmNetwork = ServerNetwork & { nodeUrl: string; node: JsonRpcProvider }

/** Calls made at the same moment go to the node as one request; nothing it says is kept. */
export const createEvmNetwork = ({
  network,
  nodeUrl,
}: {
  network: ServerNetwork
  nodeUrl: string
}): EvmNetwork => {
  const request = new FetchRequest(nodeUrl)
  request.timeout = 20_000
  const node = new JsonRpcProvider(request, Network.from(BigInt(network.chainId)), {
    staticNetwork: true,
    cacheTimeout: -1,
    batchStallTime: 0,
  })
  return { ...network, nodeUrl, node }
}
