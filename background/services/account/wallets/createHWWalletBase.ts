import type { BackgroundApi } from '@background/api/BackgroundApi'
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import type { CreatedWallet } from '@background/dbs/local/wallets/CreatedWallet'
import { FIRST_EVM_ADDRESS_PATH } from '@shared/constants/derivationPaths'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { KelvraLocalError, PassphraseMissing } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { SearchDevice } from '@shared/types/searchDevice'

export type NewHWWallet = {
  device: SearchDevice
  features?: DeviceFeatures
  /** Missing when nobody checked. */
  isFirmwareVerified?: boolean
  defaultIsTemp?: boolean
  /** Only holds the place of the standard wallet, while hidden ones are used. */
  isMockedStandardHwWallet?: boolean
}

/** Asks the device for all it needs before anything is written. */
export async function createHWWalletBase({
  backgroundApi: { localDb, serviceHardware },
  signal,
  device,
  features,
  passphraseState = '',
  standardXfp,
  fillingXfpByCallingSdk = false,
  isMockedStandardHwWallet = false,
  ...options
}: NewHWWallet & {
  backgroundApi: BackgroundApi
  /** Who cancels gets no wallet, and nobody else sees that there is a hidden one. */
  signal?: AbortSignal
  /** Of a hidden wallet. */
  passphraseState?: string
  /** Which the hidden wallet must not have. */
  standardXfp?: string
  fillingXfpByCallingSdk?: boolean
}): Promise<CreatedWallet> {
  if (!features) throw new KelvraLocalError('createHWWalletBase ERROR: features is required')
  const connectId = await serviceHardware.getCompatibleConnectId({
    connectId: device.connectId,
    featuresDeviceId: device.deviceId ?? '',
    hardwareCallContext: EHardwareCallContext.USER_INTERACTION,
  })
  const deviceId = deviceHelpers.getRawDeviceId({ device, features })
  const xfp =
    fillingXfpByCallingSdk && !isMockedStandardHwWallet
      ? await serviceHardware.buildHwWalletXfp({
          connectId,
          deviceId,
          passphraseState: passphraseState || undefined,
          throwError: true,
          withUserInteraction: true,
        })
      : undefined
  // Who enters no passphrase on the device opens its standard wallet: money there wouldn't be hidden.
  if (xfp && xfp === standardXfp) throw new PassphraseMissing()
  // Over another way, the device may have been found under an id that isn't the stored one.
  const stored =
    connectId === device.connectId
      ? undefined
      : await localDb.getDeviceByQuery({
          connectId: device.connectId || connectId,
          featuresDeviceId: deviceId,
        })
  signal?.throwIfAborted()
  const created = await localDb.createHwWallet({
    ...options,
    isMockedStandardHwWallet,
    device: stored ?? device,
    features,
    passphraseState,
    xfp,
    getFirstEvmAddressFn: async () => {
      if (isMockedStandardHwWallet) return ''
      const path = FIRST_EVM_ADDRESS_PATH
      const address = await serviceHardware.getEvmAddressByStandardWallet({ connectId, deviceId, path })
      signal?.throwIfAborted()
      return address
    },
  })
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
  return created
}
