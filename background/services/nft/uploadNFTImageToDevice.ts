/*
 * Asks for the account's password first, since that answer also names the device, and then uploads
 * the picture to it.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { DeviceResource } from '@shared/types/deviceResource'

/** Makes an NFT the home screen of the device that holds the account. */
export async function uploadNFTImageToDevice({
  backgroundApi: { serviceHardware, serviceHardwareUI, servicePassword },
  accountId,
  uploadResParams,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  uploadResParams: DeviceResource
}): Promise<unknown> {
  const { deviceParams } = await servicePassword.promptPasswordVerifyByAccount({
    accountId,
    reason: EReasonForNeedPassword.Default,
  })
  // The upload is passed as a function, so that it starts within the processing that
  // withHardwareProcessing sets up for this device.
  return serviceHardwareUI.withHardwareProcessing(
    () => serviceHardware.uploadResource(deviceParams?.dbDevice.connectId ?? '', uploadResParams),
    { deviceParams, debugMethodName: 'nft.uploadNFTImageToDevice' },
  )
}
