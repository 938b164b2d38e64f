/*
 * Gives a function that logs a home page action with the wallet type and network of slot 0, or
 * empty strings where these are missing.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { defaultLogger } from '@shared/logger/defaultLogger'

type ActionName =
  | 'actionSend'
  | 'actionReceive'
  | 'actionTrade'
  | 'actionBuy'
  | 'actionSell'
  | 'actionCopyAddress'
  | 'actionViewInExplorer'
  | 'actionExportPrivateKey'
  | 'actionExportPublicKey'
  | 'actionStaking'
  | 'actionVote'

export function useLogAction(): (name: ActionName) => void {
  const { wallet, network } = useActiveAccount({ num: 0 }).activeAccount
  const log = async (name: ActionName) =>
    defaultLogger.wallet.walletActions[name]({
      walletType: wallet?.type ?? '',
      networkId: network?.id ?? '',
      source: 'homePage',
      isSoftwareWalletOnlyUser: await backgroundApiProxy.serviceAccountProfile.isSoftwareWalletOnlyUser(),
    })
  // Logging waits for the background, so it runs on its own and its errors are dropped: the action
  // goes on either way.
  return (name) => void log(name).catch(() => undefined)
}
