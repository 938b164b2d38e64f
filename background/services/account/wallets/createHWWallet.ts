/*
 * Makes the standard wallet of a device in two steps: the user confirms, then createHWWalletBase
 * runs inside withHardwareProcessing, which gives it an abort signal. The two dialog options are
 * split from the wallet's fields, because what remains is passed on towards the database.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CreatedWallet } from '@background/dbs/local/wallets/CreatedWallet'
import { createHWWalletBase } from './createHWWalletBase'
import type { NewHWWallet } from './createHWWalletBase'

export type HardwareDialogOptions = {
  skipDeviceCancel?: boolean
  hideCheckingDeviceLoading?: boolean
}

/** The standard wallet of a device. */
export async function createHWWallet({
  backgroundApi,
  skipDeviceCancel,
  hideCheckingDeviceLoading,
  ...wallet
}: NewHWWallet & HardwareDialogOptions & { backgroundApi: BackgroundApi }): Promise<CreatedWallet> {
  // Outside the hardware processing, so that a refusal comes before the device is asked anything.
  await backgroundApi.servicePassword.confirmWalletChange()
  return backgroundApi.serviceHardwareUI.withHardwareProcessing(
    (signal) => createHWWalletBase({ ...wallet, backgroundApi, signal, fillingXfpByCallingSdk: true }),
    {
      deviceParams: { dbDevice: wallet.device },
      skipDeviceCancel,
      hideCheckingDeviceLoading,
      debugMethodName: 'createHWWalletBase',
    },
  )
}
