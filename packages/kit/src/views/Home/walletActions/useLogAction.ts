import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { defaultLogger } from '@shared/logger/defaultLogger'

type ActionName =
  | 'actionSend'
  | 'actionReceive'
  | 'actionCopyAddress'
  | 'actionViewInExplorer'
  | 'actionExportPrivateKey'
  | 'actionExportPublicKey'

export function useLogAction(): (name: ActionName) => void {
  const { wallet, network } = useActiveAccount({ num: 0 }).activeAccount
  const profile = useUserWalletProfile()
  return (name) =>
    defaultLogger.wallet.walletActions[name]({
      walletType: wallet?.type ?? '',
      networkId: network?.id ?? '',
      source: 'homePage',
      ...profile,
    })
}
