/*
 * Opens one page in two modes. Adding hands over only a callback for the new network, while
 * editing fills the form from an existing one and takes the same refresh for a change and a
 * deletion. Both functions keep their identity between renders as long as navigation, and onAdded
 * for adding, stay the same.
 */
import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EChainSelectorPages, type ChainSelectorParamList } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** The ways to the page on which the user's own networks are added and changed. */
export function useCustomNetworkPages({ onAdded }: { onAdded: (network: ServerNetwork) => unknown }) {
  const navigation = useAppNavigation<ChainSelectorParamList>()

  const onAddCustomNetwork = useCallback(
    () => navigation.push(EChainSelectorPages.AddCustomNetwork, { state: 'add', onSuccess: onAdded }),
    [navigation, onAdded],
  )
  const onEditCustomNetwork = useCallback(
    async (network: ServerNetwork, refreshNetworkData: () => unknown): Promise<void> => {
      const { id, name, chainId, symbol, explorerURL } = network
      // The RPC address is asked of the background, so the page opens only after the answer. A
      // rejection reaches the caller and nothing opens.
      const customRpc = await backgroundApiProxy.serviceCustomRpc.getCustomRpcForNetwork(id)
      // A network without an RPC of the user's own gets an empty string as rpcUrl.
      navigation.push(EChainSelectorPages.AddCustomNetwork, {
        state: 'edit',
        networkId: id,
        networkName: name,
        rpcUrl: customRpc?.rpc ?? '',
        chainId,
        symbol,
        blockExplorerUrl: explorerURL,
        onSuccess: refreshNetworkData,
        onDeleteSuccess: refreshNetworkData,
      })
    },
    [navigation],
  )
  return { onAddCustomNetwork, onEditCustomNetwork }
}
