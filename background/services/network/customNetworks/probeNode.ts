import { ClientEvm } from '@chains/evm/client/ClientEvm'
import { KelvraError } from '@shared/errors'

/** Asks the node itself: whoever signs for a chain id that a website or a typing error gave may pay on another chain. */
export async function probeNode({
  rpcUrl,
  chainId,
}: {
  rpcUrl: string
  chainId: number
}): Promise<{ isEIP1559FeeEnabled: boolean }> {
  const client = new ClientEvm(rpcUrl)
  const [node, feeSupport] = await Promise.all([client.getChainId(), client.checkEIP1559Support()])
  if (node.chainId !== chainId) {
    throw new KelvraError(`The node belongs to chain ${node.chainId}, not to ${chainId}`)
  }
  return feeSupport
}
