/*
 * Measures a picture, lets the user choose a part, and returns that part as a JPEG of the wanted
 * size. The crop comes back in pixels of the full picture, so it is scaled to the smaller or
 * larger raster that is decoded for the result.
 */
import { platform } from '@platform/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { cropRaster } from '@shared/images/cropRaster'
import { prefixBase64Uri } from '@shared/images/dataUris'
import { askCrop } from './askCrop'
import { PictureNotChosen } from './PictureNotChosen'

export const RESULT_MINE_TYPE = 'image/jpeg'

export type CropOptions = {
  /** Of the picture that results. By default it has the whole size of the chosen one. */
  width?: number
  height?: number
  confirmText?: string
  cancelText?: string
}

export type CroppedPicture = {
  /** As a data address. */
  data: string
  mime: typeof RESULT_MINE_TYPE
  width: number
  height: number
  /** In bytes. */
  size: number
}

export async function cropPicture(
  bytes: Uint8Array<ArrayBuffer>,
  { width, height, ...texts }: CropOptions,
): Promise<CroppedPicture> {
  const picture = await platform.images.measure(bytes)
  // A side that isn't given keeps the picture's own length, not its proportion.
  const frame = { width: width ?? picture.width, height: height ?? picture.height }
  const crop = await askCrop({ bytes, picture, frame, ...texts })
  if (!crop) throw new PictureNotChosen()

  // For a picture of 4000 by 3000 and a frame of 300 by 300, the centred crop is 3000 square with
  // left 500. The scale is 0.1, the decoded height 300, and left becomes 50.
  const scale = frame.height / crop.height
  const raster = await platform.images.decode({ bytes, height: Math.ceil(picture.height * scale) })
  const part = cropRaster({
    raster,
    crop: {
      ...frame,
      left: Math.max(Math.min(Math.round(crop.left * scale), raster.width - frame.width), 0),
      top: Math.max(Math.min(Math.round(crop.top * scale), raster.height - frame.height), 0),
    },
  })
  const encoded = await platform.images.encode({ raster: part, type: RESULT_MINE_TYPE, quality: 0.9 })
  const base64 = bytesHelpers.bytesToText(encoded, 'base64')
  return {
    ...frame,
    data: prefixBase64Uri(base64, RESULT_MINE_TYPE),
    mime: RESULT_MINE_TYPE,
    size: encoded.length,
  }
}
