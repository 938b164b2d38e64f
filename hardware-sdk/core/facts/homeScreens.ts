/*
 * Tells which built-in pictures a device offers and in what size a picture is shown on it. The
 * names depend on the model and, for Ulvo, on the installed firmware; the sizes depend on the
 * model alone. Both answer with nothing, an empty list or undefined, for a model that they don't
 * know.
 */
import { EDeviceType } from '@shared/enums/deviceType'
import { DeviceModelToTypes } from '../definitions/modelGroups'
import { getDeviceFirmwareVersion, getDeviceType } from './deviceFacts'
import type { Features } from './Features'
import { isAtLeast } from './versions'

const monochromeNames = [
  'default',
  'original',
  'circleweb',
  'circuit',
  'starweb',
  'stars',
  'bitcoin_b2',
  'bitcoin_shade',
  'bitcoin_b',
  'bitcoin_full',
  'bitcat',
  'nyancat',
  'coffee',
]
const wallpaperNames = [1, 2, 3, 4, 5, 6, 7].map((number) => `wallpaper-${number}`)

/** The pictures that a device has built in, by their names. */
export function getHomeScreenDefaultList(features: Features): readonly string[] {
  const type = getDeviceType(features)
  if (DeviceModelToTypes.model_zelk.includes(type)) return monochromeNames
  if (type === EDeviceType.Havra) return wallpaperNames
  if (type !== EDeviceType.Ulvo) return []
  // Parts compare as numbers, so 4.9.9 is below 4.10.0 and gets the first four names. A version
  // that isn't valid counts as older, too.
  const hasAll = isAtLeast(getDeviceFirmwareVersion(features).join('.'), '4.10.0')
  return hasAll ? wallpaperNames : wallpaperNames.slice(0, 4)
}

export type HomeScreenSize = { width: number; height: number; radius?: number }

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
  // A full picture has one size, whatever its type; a model without an entry gives undefined
  // either way.
  return thumbnail ? sizes?.[homeScreenType] : sizes && { width: 480, height: 800 }
}
