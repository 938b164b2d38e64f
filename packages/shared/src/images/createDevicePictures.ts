import { platform } from '@platform/index'
import { KelvraAppError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { monochromeBitsToUri, toMonochromeBits } from './monochromeBits'
import { resizeImage } from './resizeImage'

type Size = { width: number; height: number; radius?: number }

type DevicePictures = {
  /** Looks as on the device. */
  uri: string
  /** What the device gets, in hex. */
  screenHex: string
  thumbnailHex?: string
  /** Lies beneath texts. */
  blurScreenHex?: string
}

/** Enlarged again, so few points have no outlines left. */
const blurredPoints = 16

async function fit(uri: string, { width, height, radius }: Size, isMonochrome = false) {
  const picture = await resizeImage({
    uri,
    width,
    height,
    originW: 0,
    originH: 0,
    cornerRadius: radius,
    isMonochrome,
  })
  if (picture.hex) return picture
  throw new KelvraAppError({ message: 'No picture', key: ETranslations.home_screen_no_picture })
}

/** Any picture for a device's home screen. Only devices with colours have a size for thumbnails. */
export async function createDevicePictures({
  uri,
  size,
  thumbnailSize,
}: {
  uri: string
  size: Size
  thumbnailSize?: Size
}): Promise<DevicePictures> {
  if (!thumbnailSize) {
    const { base64 } = await fit(uri, size, true)
    const bytes = new Uint8Array(bytesHelpers.toBuffer(base64, 'base64'))
    const bits = toMonochromeBits(await platform.images.decode({ bytes }))
    return { uri: monochromeBitsToUri({ ...size, bits }), screenHex: bits }
  }
  const screen = await fit(uri, size)
  const few = { width: blurredPoints, height: Math.round((blurredPoints * size.height) / size.width) }
  const [thumbnail, blurred] = await Promise.all([
    fit(screen.uri, thumbnailSize),
    fit(screen.uri, few).then((small) => fit(small.uri, size)),
  ])
  return {
    uri: screen.uri,
    screenHex: screen.hex,
    thumbnailHex: thumbnail.hex,
    blurScreenHex: blurred.hex,
  }
}
