import { vaultFactory } from '@chains/vaultFactory'
import { KelvraError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** Any EVM network's vault can ask any node, also one of a network that the wallet doesn't know yet. */
const getEvmVault = () => vaultFactory.getChainOnlyVault({ networkId: presetNetworksMap.eth.id })

/** Which EVM network a node belongs to, by its own words. */
export async function getChainIdOfNode({ rpcUrl }: { rpcUrl: string }): Promise<number> {
  return (await getEvmVault()).getChainIdOfNode({ rpcUrl })
}

/** Asks the node itself: whoever signs for a chain id that a website or a typing error gave may pay on another chain. */
export async function probeNode({
  rpcUrl,
  chainId,
}: {
  rpcUrl: string
  chainId: number
}): Promise<{ isEIP1559FeeEnabled: boolean }> {
  const vault = await getEvmVault()
  const [chainIdOfNode, feeSupport] = await Promise.all([
    vault.getChainIdOfNode({ rpcUrl }),
    vault.checkFeeSupportInfo({ rpcUrl }),
  ])
  if (chainIdOfNode !== chainId) {
    throw new KelvraError(`The node belongs to chain ${chainIdOfNode}, not to ${chainId}`)
  }
  return feeSupport
}
