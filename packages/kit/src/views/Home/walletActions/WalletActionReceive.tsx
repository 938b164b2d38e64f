import { RawActions } from '@kit/components/RawActions/RawActions'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EModalReceiveRoutes, EModalRoutes } from '@shared/routes'
import { useLogAction } from './useLogAction'

export function WalletActionReceive() {
  const navigation = useAppNavigation()
  const logAction = useLogAction()
  const { account, network, wallet, deriveType, deriveInfo } = useActiveAccount({ num: 0 }).activeAccount

  const receive = () => {
    logAction('actionReceive')
    if (!account || !network || !wallet) return
    if (accountHelpers.isUrlAccountFn({ accountId: account.id })) {
      // The ways to receive are those of the home page's own account.
      return navigation.pushModal(EModalRoutes.ReceiveModal, {
        screen: EModalReceiveRoutes.ReceiveToken,
        params: { walletId: wallet.id, networkId: network.id, account, deriveType, deriveInfo },
      })
    }
    navigation.pushModal(EModalRoutes.ReceiveModal, { screen: EModalReceiveRoutes.ReceiveSelector })
  }
  return <RawActions.Receive onPress={receive} disabled={!account} />
}
