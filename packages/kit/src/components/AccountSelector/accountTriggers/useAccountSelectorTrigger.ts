import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useAccountSelectorActions,
  useAccountSelectorSceneInfo,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import type { AccountSelectorParams } from '@shared/routes'

/** What the account selector is told about the task at hand. */
export type AccountSelectorTriggerOptions = Omit<
  AccountSelectorParams,
  'sceneName' | 'sceneUrl' | 'activeWallet'
> & { showConnectWalletModalInDappMode?: boolean }

/** A slot's account, and the way to choose another one. */
export function useAccountSelectorTrigger(options: AccountSelectorTriggerOptions) {
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  const scene = useAccountSelectorSceneInfo()
  const { activeAccount } = useActiveAccount(options)
  const showAccountSelector = (): void => {
    const activeWallet = activeAccount.wallet
    void actions.current.showAccountSelector({ ...options, ...scene, activeWallet, navigation })
  }
  return { activeAccount, showAccountSelector }
}
