import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EModalReceiveRoutes, EModalRoutes } from '@shared/routes'
import { RawActions } from './RawActions'
import { useLogAction } from './useLogAction'

export function WalletActionReceive() {
  const navigation = useAppNavigation()
  const logAction = useLogAction()
  const { account } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <RawActions.Receive
      disabled={!account}
      onPress={() => {
        logAction('actionReceive')
        navigation.pushModal(EModalRoutes.ReceiveModal, { screen: EModalReceiveRoutes.ReceiveSelector })
      }}
    />
  )
}
