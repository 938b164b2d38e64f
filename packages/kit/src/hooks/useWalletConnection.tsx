import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { onboardingConnectWalletLoadingAtom } from '@background/states/atoms'
import { Dialog } from '@components/index'
import { ConnectToWalletDialogContent } from '@kit/components/WebDapp/ConnectToWalletDialogContent'
import { useActiveAccount, useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { KelvraWalletConnectModalCloseError } from '@shared/errors'
import { ERootRoutes } from '@shared/routes'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import { useAppNavigation } from './useAppNavigation'

export type WalletConnection = { name?: string; connectionInfo: ExternalWalletConnectionInfo }

/** Has a wallet elsewhere share its accounts, and shows the first of them on the home page. */
export function useWalletConnection({ name, connectionInfo }: WalletConnection) {
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  const { network } = useActiveAccount({ num: 0 }).activeAccount
  const [loading, setLoading] = useState(false)

  const addAccounts = async () => {
    const { serviceAccount, serviceDappSide } = backgroundApiProxy
    const connectResult = await serviceDappSide.connectExternalWallet({ connectionInfo })
    const { accounts, walletId } = await serviceAccount.addExternalAccount({ connectResult })
    const { networkIds = [], createAtNetwork } = connectResult.accountInfo
    // The user stays on their network, if the other wallet uses it.
    const networkId = network && networkIds.includes(network.id) ? network.id : createAtNetwork
    await actions.current.updateSelectedAccountForSingletonAccount({
      num: 0,
      networkId,
      walletId,
      othersWalletAccountId: accounts[0].id,
    })
    navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
  }
  const connect = async (): Promise<boolean> => {
    setLoading(true)
    await onboardingConnectWalletLoadingAtom.set(true)
    const isDone = await tryWithToast(() =>
      addAccounts().catch((error: unknown) => {
        // Who closes the link knows that by themselves.
        if (!(error instanceof KelvraWalletConnectModalCloseError)) throw error
      }),
    )
    await onboardingConnectWalletLoadingAtom.set(false)
    setLoading(false)
    return isDone
  }
  const connectToWalletWithDialogShow = async () => {
    // The link by which the other wallet connects has a dialog of its own.
    if (connectionInfo.walletConnect) return void (await connect())
    const connectAndClose = async () => {
      if (await connect()) await dialog.close()
    }
    const dialog = Dialog.show({
      title: name,
      showFooter: false,
      renderContent: <ConnectToWalletDialogContent onRetryPress={connectAndClose} />,
    })
    await connectAndClose()
  }
  return { connectToWalletWithDialogShow, loading }
}
