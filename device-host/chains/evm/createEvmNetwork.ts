import { JsonRpcProvider, Network } from 'ethers'
import type { JsonRpcPayload, JsonRpcResult } from 'ethers'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { postToNode } from '../callNode'

export type EvmNetwork = ServerNetwork & { nodeUrl: string; node: JsonRpcProvider }

/** The library's own way to read an answer takes seconds for one that holds pictures. */
class NodeProvider extends JsonRpcProvider {
  override async _send(body: JsonRpcPayload | JsonRpcPayload[]): Promise<JsonRpcResult[]> {
    const answer = await postToNode({ nodeUrl: this._getConnection().url, body })
    return Array.isArray(answer) ? answer : [answer]
  }
}

/** Calls made at the same moment go to the node as one request; nothing it says is kept. */
export const createEvmNetwork = ({
  network,
  nodeUrl,
}: {
  network: ServerNetwork
  nodeUrl: string
}): EvmNetwork => {
  const node = new NodeProvider(nodeUrl, Network.from(BigInt(network.chainId)), {
    staticNetwork: true,
    cacheTimeout: -1,
    batchStallTime: 0,
  })
  return { ...network, nodeUrl, node }
}
