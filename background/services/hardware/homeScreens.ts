/*
 * Two independent lookups for choosing a home screen. One asks the server what it offers for a
 * model and narrows the answer to the kinds accepted here; the other works out a device's own
 * pictures and sizes through the SDK, from the features stored in the local database.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { CoreSDKLoader } from '@hardware-sdk/CoreSDKLoader'
import type { EDeviceType } from '@shared/enums/deviceType'
import type { HardwareHomeScreen } from '@shared/types/hardwareHomeScreen'

/**
 * Typed as unknown so that `includes` takes whatever string the server sends; a narrower element
 * type would make the compiler reject the check below.
 */
const resTypes: readonly unknown[] = ['system', 'prebuilt', 'custom']
const wallpaperTypes: readonly unknown[] = ['default', 'cobranding']

/** The pictures that the maker offers for a model. */
export async function fetchHardwareHomeScreen({
  backgroundApi,
  ...device
}: {
  backgroundApi: BackgroundApi
  deviceType: EDeviceType
  serialNumber: string
  firmwareVersion: string
}): Promise<HardwareHomeScreen[]> {
  // `device` is the rest of the arguments, so the server receives the type, serial number and
  // firmware version, but not `backgroundApi`.
  const offered = await backgroundApi.callServer('fetchHardwareHomeScreens', device)
  return offered
    .filter(
      ({ deviceTypes, resType, wallpaperType }) =>
        deviceTypes.includes(device.deviceType) &&
        resTypes.includes(resType) &&
        wallpaperTypes.includes(wallpaperType),
    )
    .map(({ id, wallpaperType, resType, url, screenHex, nameHex }) => ({
      id,
      wallpaperType,
      resType,
      url,
      screenHex,
      nameHex,
    }))
}

/** The pictures that come with a device, and how large others have to be. */
export async function getDeviceHomeScreenConfig({
  backgroundApi: { localDb },
  dbDeviceId,
  homeScreenType,
}: {
  backgroundApi: BackgroundApi
  dbDeviceId: string
  homeScreenType: 'Nft' | 'WallPaper'
}) {
  const { featuresInfo } = await localDb.getDevice(dbDeviceId)
  const sdk = await CoreSDKLoader()
  const features = sdk.readFeatures(featuresInfo)
  const deviceType = sdk.getDeviceType(features)
  // Only the full size below falls back to the monochrome one; `thumbnailSize` may stay undefined,
  // and callers have to allow for that.
  const sizeOf = (thumbnail: boolean) => sdk.getHomeScreenSize({ deviceType, homeScreenType, thumbnail })
  const names = sdk.getHomeScreenDefaultList(features)
  return {
    names,
    /** In the order of their names, as the device takes them. */
    pictures: names.map((name) => sdk.getHomeScreenHex(deviceType, name)),
    size: sizeOf(false) ?? sdk.monochromeSize,
    thumbnailSize: sizeOf(true),
  }
}
