/*
 * Loads the given networks, or all of them, and shows them in a list without editing, with the
 * active account's network marked. It loads again when `networkIds` changes or a custom network
 * was added.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { PureChainSelector } from '../networkList/PureChainSelector'

export type AccountNetworkListProps = {
  num: number
  /** All, when missing. */
  networkIds?: string[]
  onPressItem: (network: ServerNetwork) => unknown
}

export function NotEditableAccountChainSelector({ num, networkIds, onPressItem }: AccountNetworkListProps) {
  const { network } = useActiveAccount({ num }).activeAccount
  const { result, run } = usePromiseResult(() => {
    const { serviceNetwork } = backgroundApiProxy
    // An empty array is truthy, so it asks for no networks at all. Just a missing one means all.
    return networkIds ? serviceNetwork.getNetworksByIds({ networkIds }) : serviceNetwork.getAllNetworks()
  }, [networkIds])
  useAppEvent(EAppEventBusNames.AddedCustomNetwork, () => run({ alwaysSetState: true }))
  return <PureChainSelector networks={result?.networks} networkId={network?.id} onPressItem={onPressItem} />
}
