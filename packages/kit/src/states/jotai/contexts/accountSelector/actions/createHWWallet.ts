/*
 * Creates a device's standard wallet in the background service and, unless told otherwise, selects
 * it in slot 0. It adds no accounts; that is left to the caller.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { SearchDevice } from '@shared/types/searchDevice'
import { autoSelectToCreatedWallet } from './autoSelectToCreatedWallet'

export type HardwareWalletParams = {
  device: SearchDevice
  features: DeviceFeatures
  hideCheckingDeviceLoading?: boolean
  /** Missing when nobody checked. */
  isFirmwareVerified?: boolean
  defaultIsTemp?: boolean
}

type CreatedHardwareWallet = Awaited<ReturnType<typeof backgroundApiProxy.serviceAccount.createHWWallet>>

/** Makes the standard wallet of a device. */
export async function createHWWallet(
  get: Getter,
  set: Setter,
  params: HardwareWalletParams & { isMockedStandardHwWallet?: boolean; skipDeviceCancel?: boolean },
  { disableAutoSelect = false }: { disableAutoSelect?: boolean } = {},
): Promise<CreatedHardwareWallet> {
  const created = await backgroundApiProxy.serviceAccount.createHWWallet(params)
  // createHWWallets turns this off because it may select a hidden wallet instead, and otherwise
  // selects the standard one only after restoreTempCreatedWallet has run.
  if (!disableAutoSelect) await autoSelectToCreatedWallet(get, set, created)
  return created
}
