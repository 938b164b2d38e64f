/*
 * Offers the names of a device's built-in pictures, the picture behind a name as hex, and the size
 * to show it in. The names come from the very tables that hold the pictures, so a name listed for
 * a device can be passed on to get its picture. Zelk models get monochrome bits, touchscreen
 * models an SVG document.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { DeviceModelToTypes } from '../definitions/modelGroups'
import { getDeviceFirmwareVersion, getDeviceType } from '../facts/deviceFacts'
import type { Features } from '../facts/Features'
import { isAtLeast } from '../facts/versions'
import { drawMonochromePicture, monochromeNames } from './monochromePictures'
import { wallpapers } from './wallpapers'

/**
 * The order of the table matters, since older firmware is offered the names by their position.
 */
const wallpaperNames = Object.keys(wallpapers)

/** The names of the pictures for a device's home screen. */
export function getHomeScreenDefaultList(features: Features): readonly string[] {
  const type = getDeviceType(features)
  if (DeviceModelToTypes.model_zelk.includes(type)) return monochromeNames
  if (type === EDeviceType.Havra) return wallpaperNames
  if (type !== EDeviceType.Ulvo) return []
  const hasAll = isAtLeast(getDeviceFirmwareVersion(features).join('.'), '4.10.0')
  // Cuts to wallpaper-1 through wallpaper-4 below 4.10.0, so a new picture belongs at the end of
  // the table.
  return hasAll ? wallpaperNames : wallpaperNames.slice(0, 4)
}

/** The picture in hex; empty where there is none. */
export function getHomeScreenHex(deviceType: EDeviceType, name: string): string {
  if (DeviceModelToTypes.model_zelk.includes(deviceType)) return drawMonochromePicture(name)
  // An unknown name and a model outside both groups give the same empty string, so a caller can't
  // tell the two apart.
  return DeviceModelToTypes.model_havra.includes(deviceType) ? (wallpapers[name] ?? '') : ''
}

type HomeScreenSize = { width: number; height: number; radius?: number }

const thumbnails: Partial<Record<EDeviceType, Record<'Nft' | 'WallPaper', HomeScreenSize>>> = {
  [EDeviceType.Havra]: { Nft: { width: 238, height: 238 }, WallPaper: { width: 144, height: 240 } },
  [EDeviceType.Ulvo]: {
    Nft: { width: 226, height: 226, radius: 40 },
    WallPaper: { width: 144, height: 240, radius: 40 },
  },
}

/** Nothing for devices with a monochrome screen. */
export function getHomeScreenSize({
  deviceType,
  homeScreenType,
  thumbnail,
}: {
  deviceType: EDeviceType
  homeScreenType: 'Nft' | 'WallPaper'
  thumbnail: boolean
}): HomeScreenSize | undefined {
  const sizes = thumbnails[deviceType]
  // The type of the picture counts for thumbnails alone; at full size both types fill 480 by 800.
  return thumbnail ? sizes?.[homeScreenType] : sizes && { width: 480, height: 800 }
}
