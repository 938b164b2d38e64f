/*
 * Adds a hidden wallet to a device, by a route that depends on its kind. An air-gap wallet leads
 * to the page for scanning codes. For other wallets the user confirms a dialog first, then the
 * wallet is created with its default accounts and a toast follows. A ref keeps a second run from
 * starting while one is under way, and isLoading covers the whole run, the time in the dialog
 * included.
 */
import { useRef, useState } from 'react'
import { Dialog } from '@components/index'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { closeModalPages } from '@kit/utils/closeModalPages'
import { toastExistingWalletSwitch } from '@kit/utils/toastExistingWalletSwitch'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2 } from '@shared/routes'
import type { RefilledWallet } from '@shared/types/refilledRecords'

const format = (id: ETranslations) => appLocale.intl.formatMessage({ id })

/**
 * Turns the dialog into a yes or no that can be awaited.
 */
const askForDevice = () =>
  new Promise<boolean>((resolve) => {
    Dialog.show({
      icon: 'LockOutline',
      title: format(ETranslations.global_add_hidden_wallet),
      description: format(ETranslations.wallet_add_hidden_desc),
      onConfirmText: format(ETranslations.global_continue),
      onConfirm: () => resolve(true),
      // Closing without a confirmation must settle the promise too, or the caller would wait
      // forever and its button would stay busy. After a confirmation this changes nothing, since a
      // promise keeps its first result.
      onClose: async () => resolve(false),
    })
  })

/** A device without a cable shows the keys of its wallets as codes. */
export async function openQrWalletPage(): Promise<void> {
  // Awaited so that the scanning page doesn't open while the modal is still closing.
  await closeModalPages()
  openOnboardingPage({ screen: EOnboardingPagesV2.ConnectQRCode, params: undefined })
}

/** Adds one more wallet of a device, by a passphrase. */
export function useAddHiddenWallet(): {
  createHiddenWalletWithDialogConfirm: (args: { wallet: RefilledWallet }) => Promise<void>
  isLoading: boolean
} {
  const actions = useAccountSelectorActions()
  const [isLoading, setIsLoading] = useState(false)
  const isRunning = useRef(false)

  const create = async ({ id: walletId }: RefilledWallet) => {
    // Comes before the dialog, which speaks of a step that this route doesn't take.
    if (accountHelpers.isQrWallet({ walletId })) return openQrWalletPage()
    // Declining isn't an error: create simply returns, and the flags are reset as after a success.
    if (!(await askForDevice())) return
    const created = await actions.current.createHWHiddenWallet(
      { walletId },
      { addDefaultNetworkAccounts: true, showAddAccountsLoading: true },
    )
    // Not awaited, so the loading state ends without waiting for the toast.
    void toastExistingWalletSwitch(created)
  }
  const createHiddenWalletWithDialogConfirm = async ({ wallet }: { wallet: RefilledWallet }) => {
    // The ref is checked and set before the first await, so a second press can't open another
    // dialog.
    if (isRunning.current) return
    isRunning.current = true
    setIsLoading(true)
    await tryWithToast(() => create(wallet))
    isRunning.current = false
    setIsLoading(false)
  }
  return { createHiddenWalletWithDialogConfirm, isLoading }
}
