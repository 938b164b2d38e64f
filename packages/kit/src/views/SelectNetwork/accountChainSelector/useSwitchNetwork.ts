/*
 * Gives back a callback that stores the chosen network for one slot of the account selector and
 * then leaves the selector. On the way it logs the choice for two of the scenes and, if asked to,
 * records the network being left as a recent one. The store update is awaited before the page
 * closes, so if it throws, the selector stays open.
 */
import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAccountSelectorActions, useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { AccountChainSelectorProps } from './AccountChainSelector'

const { home, homeUrlAccount } = EAccountSelectorSceneName

/** Puts the slot on a network and closes the selector. */
export function useSwitchNetwork({
  num,
  sceneName,
  recordNetworkHistoryEnabled,
}: Pick<AccountChainSelectorProps, 'num' | 'sceneName' | 'recordNetworkHistoryEnabled'>) {
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  // Taken while rendering, before any switch, so it is the network being left and not the chosen
  // one.
  const leftNetworkId = useActiveAccount({ num }).activeAccount.network?.id
  return useCallback(
    async ({ id, name, isCustomNetwork = false }: ServerNetwork): Promise<void> => {
      if (sceneName === home || sceneName === homeUrlAccount) {
        defaultLogger.wallet.walletActions.switchNetwork({ networkName: name, details: { isCustomNetwork } })
      }
      if (recordNetworkHistoryEnabled && leftNetworkId) {
        // Not awaited, so the switch doesn't wait for the history.
        void backgroundApiProxy.serviceNetwork.updateRecentNetwork({ networkId: leftNetworkId })
      }
      await actions.current.updateSelectedAccountNetwork({ num, networkId: id })
      navigation.popStack()
    },
    [navigation, actions, num, sceneName, recordNetworkHistoryEnabled, leftNetworkId],
  )
}
