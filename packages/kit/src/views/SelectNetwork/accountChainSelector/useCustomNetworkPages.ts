/*
 * Opens the same page in two ways: to add a network, or with the description of an existing one to
 * change it. After adding, `onAdded` is called, and after a change or a deletion the refresh that
 * the caller passed along.
 */
import { useCallback } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EChainSelectorPages, type ChainSelectorParamList } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { describeCustomNetwork } from '../customNetwork/describeCustomNetwork'

/** The ways to the page on which the user's own networks are added and changed. */
export function useCustomNetworkPages({ onAdded }: { onAdded: (network: ServerNetwork) => unknown }) {
  const navigation = useAppNavigation<ChainSelectorParamList>()

  const onAddCustomNetwork = useCallback(
    () => navigation.push(EChainSelectorPages.AddCustomNetwork, { state: 'add', onSuccess: onAdded }),
    [navigation, onAdded],
  )
  const onEditCustomNetwork = useCallback(
    async (network: ServerNetwork, refreshNetworkData: () => unknown): Promise<void> => {
      // The description is awaited before the push. If it fails, no page opens.
      navigation.push(EChainSelectorPages.AddCustomNetwork, {
        ...(await describeCustomNetwork(network)),
        onSuccess: refreshNetworkData,
        onDeleteSuccess: refreshNetworkData,
      })
    },
    [navigation],
  )
  return { onAddCustomNetwork, onEditCustomNetwork }
}
