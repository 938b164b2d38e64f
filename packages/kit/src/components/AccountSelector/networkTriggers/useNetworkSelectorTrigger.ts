/*
 * Gathers a slot's account, its available networks and the scene, and binds them into one call
 * that opens the chain selector. Callers add at most `recordNetworkHistoryEnabled`.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useAccountSelectorActions,
  useAccountSelectorAvailableNetworks,
  useAccountSelectorSceneInfo,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'

const { home, homeUrlAccount } = EAccountSelectorSceneName

/** A slot's networks, and the way to change the one that it is on. */
export function useNetworkSelectorTrigger({ num }: { num: number }) {
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  const { sceneName, sceneUrl } = useAccountSelectorSceneInfo()
  const { activeAccount } = useActiveAccount({ num })
  const { networkIds, defaultNetworkId } = useAccountSelectorAvailableNetworks({ num })
  // The empty default lets it be called without arguments. The selector is editable in the two
  // home scenes alone.
  const showChainSelector = ({
    recordNetworkHistoryEnabled,
  }: { recordNetworkHistoryEnabled?: boolean } = {}): void =>
    actions.current.showChainSelector({
      navigation,
      num,
      sceneName,
      sceneUrl,
      networkIds,
      defaultNetworkId,
      recordNetworkHistoryEnabled,
      editable: sceneName === home || sceneName === homeUrlAccount,
    })
  // `networkIds` goes along so that a trigger can tell whether there is another network to change
  // to.
  return { activeAccount, networkIds, showChainSelector }
}
