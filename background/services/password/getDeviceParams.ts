import type { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { readErrorFields } from '@shared/errors/readErrorFields'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { BackgroundApi } from '@background/api/BackgroundApi'

/** For a hardware wallet. What fails on the device itself is the user's to see; anything else leaves them out. */
export async function getDeviceParams({
  backgroundApi: { serviceAccount },
  walletId,
  hardwareCallContext,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  hardwareCallContext: EHardwareCallContext
}): Promise<DeviceParams | undefined> {
  try {
    return await serviceAccount.getWalletDeviceParams({ walletId, hardwareCallContext })
  } catch (error) {
    if (readErrorFields(error).$isHardwareError) throw error
    return undefined
  }
}
