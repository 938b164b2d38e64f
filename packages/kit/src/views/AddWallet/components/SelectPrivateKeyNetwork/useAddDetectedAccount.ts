/*
 * Gives a page an add function and a loading flag. One call stores the account, shows the toast,
 * selects the account and then goes to the main route. The steps run in that order, and one that
 * throws skips those after it.
 */
import { useState } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ERootRoutes, type SelectPrivateKeyNetworkParams } from '@shared/routes'
import { addDetectedAccount, type DetectedAccountChoice } from './addDetectedAccount'
import { toastSuccessWhenImportAddressOrPrivateKey } from './toastSuccessWhenImportAddressOrPrivateKey'

/** Adds the account of what the user entered, and shows it on the home page. */
export function useAddDetectedAccount(params: SelectPrivateKeyNetworkParams) {
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  const { isSoftwareWalletOnlyUser } = useUserWalletProfile()
  const [isLoading, setIsLoading] = useState(false)

  const add = async (choice: DetectedAccountChoice) => {
    const { importType } = params
    const { walletId, accounts, isOverrideAccounts } = await addDetectedAccount({ ...choice, params })
    const accountId = accounts[0].id
    // Shown as soon as the account is stored, so the toast also appears if the selection after it
    // fails.
    toastSuccessWhenImportAddressOrPrivateKey({ isOverrideAccounts, accountId })
    const { networkId } = choice
    const account = { networkId, walletId, othersWalletAccountId: accountId }
    // Awaited before leaving, so that the new account is already selected when the home page
    // shows.
    await actions.current.updateSelectedAccountForSingletonAccount({ num: 0, ...account })
    navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
    // Only an imported private key is logged here. For a public key or an address the work ends
    // with the navigation.
    if (importType !== 'privateKey') return
    const details = { importType }
    defaultLogger.account.wallet.walletAdded({
      status: 'success',
      addMethod: 'ImportWallet',
      details,
      isSoftwareWalletOnlyUser,
    })
  }
  const addWithToast = async (choice: DetectedAccountChoice) => {
    setIsLoading(true)
    // There is no finally around this, so the reset of the flag relies on tryWithToast resolving
    // after a failed add too.
    await tryWithToast(() => add(choice))
    setIsLoading(false)
  }
  return { add: addWithToast, isLoading }
}
