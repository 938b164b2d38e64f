import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { monochromeBitsToUri } from '@shared/images/monochromeBits'
import type { DeviceState } from '../firmware/DeviceState'
import { models } from '../firmware/models'

/** What the owner has chosen for the home screen. */
export function getPictureUri({ model, wallpaper }: DeviceState): string | undefined {
  if (!wallpaper) return undefined
  const toUri = (type: string, hex: string) =>
    `data:image/${type};base64,${bytesHelpers.bytesToText(bytesHelpers.hexToBytes(hex), 'base64')}`
  if (!models[model].hasTouchscreen) return monochromeBitsToUri({ bits: wallpaper, width: 128, height: 64 })
  return toUri(wallpaper.startsWith('ffd8') ? 'jpeg' : 'svg+xml', wallpaper)
}
