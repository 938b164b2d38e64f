/*
 * Renders nothing, but fills the scene's store from storage on mount, and again after a wallet
 * clear or a choice in a linked scene. The other two events change the store through the actions
 * without a reload. It needs the scene's provider above it.
 */
import { useCallback, useEffect } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useAccountSelectorActions } from './actions'
import { useAccountSelectorSceneInfo } from './atoms'

const { home, swap } = EAccountSelectorSceneName
/** A choice in one of them may be the other's as well. */
const linkedScenes = [home, swap]

/** Loads the scene's choices. */
export function AccountSelectorStorageInit() {
  const actions = useAccountSelectorActions()
  const { sceneName, sceneUrl } = useAccountSelectorSceneInfo()
  const load = useCallback(
    () => actions.current.initFromStorage({ sceneName, sceneUrl }),
    [actions, sceneName, sceneUrl],
  )
  useEffect(() => void load(), [load])
  useAppEvent(EAppEventBusNames.WalletClear, load)
  useAppEvent(EAppEventBusNames.AccountSelectorSelectedAccountUpdate, async (choice) => {
    // Both scenes must be linked and differ: home reloads after a choice in swap, but not after
    // its own, and a scene such as discover ignores both.
    const isLinked = [sceneName, choice.sceneName].every((scene) => linkedScenes.includes(scene))
    if (isLinked && choice.sceneName !== sceneName) await load()
  })
  useAppEvent(EAppEventBusNames.DAppNetworkUpdate, async ({ num, ...site }) => {
    // Scenes can share a name and differ by address, so both must match.
    const isOwn = site.sceneName === sceneName && site.sceneUrl === sceneUrl
    if (isOwn) await actions.current.followConnectedSite({ num })
  })
  useAppEvent(EAppEventBusNames.SyncDappAccountToHomeAccount, async ({ selectedAccount }) => {
    if (sceneName === home)
      await actions.current.updateSelectedAccount({ num: 0, builder: () => selectedAccount })
  })
  return null
}
