import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceState } from '../firmware/DeviceState'
import { models } from '../firmware/models'

/** Of a bitmap with 128 by 64 points, of which the set ones are white. */
const bitmapHeader = [
  '424d3e040000000000003e000000',
  '2800000080000000c0ffffff01000100'.padEnd(80, '0'),
  '00000000ffffff00',
].join('')

/** What the owner has chosen for the home screen. */
export function getPictureUri({ model, wallpaper }: DeviceState): string | undefined {
  if (!wallpaper) return undefined
  const toUri = (type: string, hex: string) =>
    `data:image/${type};base64,${bytesHelpers.bytesToText(bytesHelpers.hexToBytes(hex), 'base64')}`
  if (!models[model].hasTouchscreen) return toUri('bmp', bitmapHeader + wallpaper)
  return toUri(wallpaper.startsWith('ffd8') ? 'jpeg' : 'svg+xml', wallpaper)
}
