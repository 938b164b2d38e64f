/*
 * Creates a hidden wallet through the background service, selects it in slot 0 and, if asked, adds
 * its first accounts under an optional loading dialog. Selection comes first because the accounts
 * are made for the network and address type of that slot. Errors from these steps pass through one
 * handler, which may show a dialog, and still reach the caller.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { CommonDeviceLoading } from '@kit/components/Hardware/CommonDeviceLoading'
import { qrHiddenWalletDialog } from '@kit/components/QrHiddenWalletDialog/qrHiddenWalletDialog'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { addDefaultNetworkAccounts } from './addDefaultNetworkAccounts'
import { autoSelectToCreatedWallet } from './autoSelectToCreatedWallet'

type CreatedHiddenWallet = Awaited<ReturnType<typeof backgroundApiProxy.serviceAccount.createHWHiddenWallet>>

const showAddingAccounts = () =>
  Dialog.loading({
    title: appLocale.intl.formatMessage({ id: ETranslations.onboarding_finalize_generating_accounts }),
    renderContent: <CommonDeviceLoading />,
    disableDrag: true,
  })

/** Makes the wallet behind the passphrase that the user enters now, and selects it. */
export async function createHWHiddenWallet(
  get: Getter,
  set: Setter,
  {
    walletId,
    skipDeviceCancel,
    hideCheckingDeviceLoading,
  }: {
    /** The standard wallet of the device. */
    walletId: string
    skipDeviceCancel?: boolean
    hideCheckingDeviceLoading?: boolean
  },
  options: {
    /** Makes its first accounts, too. */
    addDefaultNetworkAccounts?: boolean
    showAddAccountsLoading?: boolean
  } = {},
): Promise<CreatedHiddenWallet> {
  const { serviceAccount, serviceAccountProfile } = backgroundApiProxy
  defaultLogger.account.wallet.addWalletStarted({
    addMethod: 'ConnectHWWallet',
    details: { hardwareWalletType: 'Hidden' },
    isSoftwareWalletOnlyUser: await serviceAccountProfile.isSoftwareWalletOnlyUser(),
  })
  try {
    const created = await serviceAccount.createHWHiddenWallet({
      walletId,
      // What comes next goes on with the device.
      skipDeviceCancel: skipDeviceCancel || options.addDefaultNetworkAccounts,
      hideCheckingDeviceLoading,
    })
    await autoSelectToCreatedWallet(get, set, created)
    // createHWWallets takes this way out: it asks for no accounts here and adds them in its own
    // later step.
    if (!options.addDefaultNetworkAccounts) return created

    const loading = options.showAddAccountsLoading ? showAddingAccounts() : undefined
    try {
      // The caller's own skipDeviceCancel applies here, unlike in the creation above, since no
      // further device work follows in this function. The checking dialog is hidden whenever the
      // loading dialog is already up.
      await addDefaultNetworkAccounts(get, set, {
        ...created,
        skipDeviceCancel,
        hideCheckingDeviceLoading: hideCheckingDeviceLoading || Boolean(loading),
      })
    } finally {
      // Runs on failure too, and before the outer catch, so the loading dialog is closed before an
      // error dialog can open.
      await loading?.close()
    }
    return created
  } catch (error) {
    qrHiddenWalletDialog.showDialogIfErrorMatched(error)
    // Rethrown so that callers such as createHWWallets don't go on as if there were a wallet.
    throw error
  }
}
