import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { CoreSDKLoader } from '@hardware-sdk/CoreSDKLoader'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { SearchDevice } from '@shared/types/searchDevice'
import { getExistingDevice } from '../devices/getExistingDevice'
import type { LocalDbReader } from '../storage/LocalDatabase'

export type SeenHardwareWallet = {
  device: SearchDevice
  features: DeviceFeatures
  /** Empty for the standard wallet. */
  passphraseState?: string
  xfp?: string
  /** Asks the device for the first address of its standard wallet. */
  getFirstEvmAddressFn?: () => Promise<string | null | undefined>
}

/** The ids under which a device and its wallet are stored, or will be. */
export async function buildHwWalletId({
  db,
  device,
  features,
  passphraseState,
  xfp,
  getFirstEvmAddressFn,
}: SeenHardwareWallet & { db: LocalDbReader }) {
  const { getDeviceUUID, readFeatures } = await CoreSDKLoader()
  const deviceUUID = device.uuid || getDeviceUUID(readFeatures(features))
  const rawDeviceId = deviceHelpers.getRawDeviceId({ device, features })
  const known = await getExistingDevice({
    db,
    rawDeviceId,
    uuid: deviceUUID,
    standardWalletXfp: passphraseState ? undefined : xfp,
    getFirstEvmAddressFn,
  })
  const dbDeviceId = known?.id ?? accountHelpers.buildDeviceDbId()
  const dbWalletId = accountHelpers.buildHwWalletId({ dbDeviceId, passphraseState })
  return { dbDeviceId, dbWalletId, deviceUUID, rawDeviceId }
}
