/*
 * Creates the standard wallet for a device that so far has only hidden ones in the list. An
 * air-gap wallet is sent through a dialog to the scanning page. For others the device's features
 * are read, the wallet is created from them, and its default network accounts are added last.
 */
import { useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { qrHiddenWalletDialog } from '@kit/components/QrHiddenWalletDialog/qrHiddenWalletDialog'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { openQrWalletPage } from './useAddHiddenWallet'

/** Puts a device's standard wallet in the place that is kept for it above the hidden ones. */
export function useAddStandardWallet({ id: walletId, associatedDeviceInfo }: RefilledWallet): {
  addStandardWallet: () => Promise<void>
  isLoading: boolean
} {
  const actions = useAccountSelectorActions()
  const [isLoading, setIsLoading] = useState(false)
  const isRunning = useRef(false)

  const create = async () => {
    const device = checkIsDefined(associatedDeviceInfo)
    // Creating the wallet takes the features as an argument, so they are fetched from the device
    // first.
    const features = await backgroundApiProxy.serviceHardware.getFeaturesWithUnlock(device)
    const created = await actions.current.createHWWallet({ device, features, skipDeviceCancel: true })
    // Needs what createHWWallet returned, so the order can't be changed. If this step fails, the
    // wallet created before it isn't removed here.
    await actions.current.addDefaultNetworkAccounts(created)
  }
  const addStandardWallet = async () => {
    // Leaves before the guard: this way only opens a dialog, so it neither sets isRunning nor
    // shows loading.
    if (accountHelpers.isQrWallet({ walletId })) {
      qrHiddenWalletDialog.showDialogForCreatingStandardWallet({ onConfirm: () => void openQrWalletPage() })
      return
    }
    // Ignores presses while the device is still busy with the first one.
    if (isRunning.current) return
    isRunning.current = true
    setIsLoading(true)
    await tryWithToast(create)
    isRunning.current = false
    setIsLoading(false)
  }
  return { addStandardWallet, isLoading }
}
