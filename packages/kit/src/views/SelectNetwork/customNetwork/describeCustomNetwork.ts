import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AddCustomNetworkParams } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** One of the user's own networks, for the page on which it is changed. */
export async function describeCustomNetwork(
  network: ServerNetwork,
): Promise<Extract<AddCustomNetworkParams, { state: 'edit' }>> {
  const { id: networkId, name: networkName, chainId, symbol, explorerURL: blockExplorerUrl } = network
  const customRpc = await backgroundApiProxy.serviceCustomRpc.getCustomRpcForNetwork(networkId)
  const rpcUrl = customRpc?.rpc ?? ''
  return { state: 'edit', networkId, networkName, rpcUrl, chainId, symbol, blockExplorerUrl }
}
