import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { describeReceive } from '@kit/views/Receive/lightning/describeReceive'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalReceiveRoutes, EModalRoutes } from '@shared/routes'
import { useLogAction } from './useLogAction'

/** Opens the ways to receive with the account that the home page shows. */
export function useReceiveAction(): () => void {
  const navigation = useAppNavigation()
  const logAction = useLogAction()
  const { account, network, wallet, deriveType, deriveInfo } = useActiveAccount({ num: 0 }).activeAccount
  return () => {
    logAction('actionReceive')
    if (!account || !network || !wallet) return
    const isLightning = networkHelpers.isLightningNetworkByNetworkId(network.id)
    if (isLightning || accountHelpers.isUrlAccountFn({ accountId: account.id })) {
      // The ways to receive are those of the home page's own account, and need its address.
      const params = { walletId: wallet.id, networkId: network.id, account, deriveType, deriveInfo }
      navigation.pushModal(EModalRoutes.ReceiveModal, describeReceive(params))
      return
    }
    navigation.pushModal(EModalRoutes.ReceiveModal, { screen: EModalReceiveRoutes.ReceiveSelector })
  }
}
