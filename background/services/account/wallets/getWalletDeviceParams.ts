/*
 * Collects the device, the wallet and the passphrase settings for a call to a hardware wallet. The
 * wallet is read first, as its device is looked up from that record.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import type { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import type { DeviceParams } from '@shared/types/deviceParams'

/** What every call to the device of a hardware wallet needs. Other wallets have none. */
export async function getWalletDeviceParams({
  backgroundApi: { localDb, serviceHardware },
  walletId,
  hardwareCallContext,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  hardwareCallContext: EHardwareCallContext
}): Promise<DeviceParams | undefined> {
  if (!accountHelpers.isHwWallet({ walletId })) return undefined
  const dbWallet = await localDb.getWallet({ walletId })
  const device = await localDb.getWalletDevice({ dbWallet })
  // A device stored without a connect id keeps that value, as there is nothing to resolve.
  const connectId =
    device.connectId &&
    (await serviceHardware.getCompatibleConnectId({
      connectId: device.connectId,
      featuresDeviceId: device.deviceId,
      features: device.featuresInfo,
      hardwareCallContext,
    }))
  // This picks the wallet on the device: a state of 'state' gives useEmptyPassphrase false, while
  // a standard wallet without one gives true.
  const { passphraseState } = dbWallet
  return {
    confirmOnDevice: EConfirmOnDeviceType.LastItem,
    dbDevice: { ...device, connectId },
    dbWallet,
    deviceCommonParams: { passphraseState, useEmptyPassphrase: !passphraseState },
  }
}
