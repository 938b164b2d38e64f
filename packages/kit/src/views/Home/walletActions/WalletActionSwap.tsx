/*
 * Draws the swap button and moves to the swap tab on a press. The two flags act differently:
 * without isOffered there is no button, while isOff leaves it in place but disabled, as a missing
 * account does.
 */
import { RawActions } from '@kit/components/RawActions/RawActions'
import { useSupportsSwap } from '@kit/hooks/swap/useSupportsSwap'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETabRoutes } from '@shared/routes'
import { useLogAction } from './useLogAction'

export function WalletActionSwap() {
  const navigation = useAppNavigation()
  const logAction = useLogAction()
  const { account, network } = useActiveAccount({ num: 0 }).activeAccount
  const { isOffered, isOff } = useSupportsSwap(network)
  if (!isOffered) return null
  const swap = () => {
    logAction('actionTrade')
    navigation.switchTab(ETabRoutes.Swap)
  }
  return <RawActions.Swap onPress={swap} disabled={!account || isOff} />
}
