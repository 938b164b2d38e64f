/*
 * Turns the wallpaper in the device's state into an address that an image can show. Without a
 * touchscreen it is plain bits of 128 by 64; with one it is hex, either of a JPEG or of text for
 * `ownDrawing`.
 */
import { ownDrawing } from '@platform/common/ownDrawing'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { prefixBase64Uri } from '@shared/images/dataUris'
import { monochromeBitsToUri } from '@shared/images/monochromeBits'
import type { DeviceState } from '../firmware/DeviceState'
import { models } from '../firmware/models'

/** What the owner has chosen for the home screen. */
export function getPictureUri({ model, wallpaper }: DeviceState): string | undefined {
  if (!wallpaper) return undefined
  if (!models[model].hasTouchscreen) return monochromeBitsToUri({ bits: wallpaper, width: 128, height: 64 })
  const bytes = bytesHelpers.hexToBytes(wallpaper)
  // A JPEG begins with the bytes ff d8. The comparison counts on lower-case hex.
  return wallpaper.startsWith('ffd8')
    ? prefixBase64Uri(bytesHelpers.bytesToText(bytes, 'base64'), 'image/jpeg')
    : ownDrawing(bytesHelpers.bytesToText(bytes))
}
