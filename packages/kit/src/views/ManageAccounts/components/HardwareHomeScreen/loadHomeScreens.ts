import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ownDrawing } from '@platform/common/ownDrawing'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createDevicePictures } from '@shared/images/createDevicePictures'
import { monochromeBitsToUri } from '@shared/images/monochromeBits'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { HomeScreenPicture } from './HomeScreenPicture'

type Size = { width: number; height: number; radius?: number }

export type DeviceHomeScreens = {
  device: RefilledDevice
  /** Those that come with the device. */
  pictures: HomeScreenPicture[]
  size: Size
  /** Only where the screen has colours. */
  thumbnailSize?: Size
}

const drawingToUri = (hex: string) => ownDrawing(bytesHelpers.bytesToText(bytesHelpers.hexToBytes(hex)))

/** Asks neither the device nor a server. */
export async function loadHomeScreens(walletId: string): Promise<DeviceHomeScreens> {
  const { serviceAccount, serviceHardware } = backgroundApiProxy
  const device = await serviceAccount.getWalletDevice({ walletId })
  const { names, pictures, size, thumbnailSize } = await serviceHardware.getDeviceHomeScreenConfig({
    dbDeviceId: device.id,
    homeScreenType: 'WallPaper',
  })
  const toUri = (hex: string) =>
    thumbnailSize ? drawingToUri(hex) : monochromeBitsToUri({ bits: hex, ...size })
  return {
    device,
    size,
    thumbnailSize,
    pictures: names.map((name, at) => {
      const screenHex = pictures[at] ?? ''
      return { id: name, name, resType: 'prebuilt', screenHex, uri: screenHex && toUri(screenHex) }
    }),
  }
}

/** Those that the maker's server has besides. */
export async function loadEditions({ featuresInfo }: RefilledDevice): Promise<HomeScreenPicture[]> {
  if (!featuresInfo) return []
  const { serviceHardware } = backgroundApiProxy
  const { deviceType, serialNumber, firmwareVersion } = await serviceHardware.getDeviceFacts({
    features: featuresInfo,
  })
  const offered = await serviceHardware.fetchHardwareHomeScreen({ deviceType, serialNumber, firmwareVersion })
  // Of what is shown here, the device's picture is made, too. One that came along could say anything there.
  return offered.map(({ id, url: uri, resType, nameHex }) => ({
    id,
    name: id,
    uri,
    ...(nameHex && isHavraDevice(deviceType) ? { resType, nameHex } : { resType: 'custom' }),
  }))
}

/** What is known only as a picture is made ready for the device. */
export async function completePicture(
  picture: HomeScreenPicture,
  { size, thumbnailSize }: DeviceHomeScreens,
): Promise<HomeScreenPicture> {
  const { uri, resType, thumbnailHex, screenHex, nameHex } = picture
  const isReady =
    thumbnailSize && resType === 'custom'
      ? thumbnailHex !== undefined
      : screenHex !== undefined || nameHex !== undefined
  return isReady || !uri
    ? picture
    : { ...picture, ...(await createDevicePictures({ uri, size, thumbnailSize })) }
}
