import { platform } from '@platform/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { applyRoundedCorners } from './applyRoundedCorners'
import { convertToBlackAndWhiteImageBase64 } from './convertToBlackAndWhiteImageBase64'
import { cropRaster } from './cropRaster'
import type { Crop } from './cropRaster'
import { prefixBase64Uri, stripBase64UriPrefix } from './dataUris'
import { readImageBytes } from './readImageBytes'

type Size = { width: number; height: number }

type ResizedImage = Size & {
  /** The resized JPEG, before it lost its colours or corners. */
  uri: string
  /** What the device gets, as base64 and as hex. */
  base64: string
  hex: string
}

const toText = ({ width, height }: Size) => `${width}x${height}`

/** Scales a picture so that it covers the target, and cuts off what hangs over, the same on both sides. */
export function planResize({ origin, target }: { origin: Size; target: Size }): {
  scale: number
  resized: Size
  crop: Crop
} {
  const scale = Math.max(target.width / origin.width, target.height / origin.height)
  // Enlarged edges are blurred: a little more than needed takes them out of sight.
  const margin = scale > 1 ? 1.02 : 1
  const resized = {
    width: Math.ceil(origin.width * scale * margin),
    height: Math.ceil(origin.height * scale * margin),
  }
  const left = Math.max(0, Math.floor((resized.width - target.width) / 2))
  const top = Math.max(0, Math.floor((resized.height - target.height) / 2))
  return { scale, resized, crop: { left, top, ...target } }
}

async function redraw({
  bytes,
  origin,
  target,
}: {
  bytes: Uint8Array<ArrayBuffer>
  origin: Size
  target: Size
}) {
  const sizes = { target: toText(target), origin: toText(origin) }
  const { recordImageCompression } = defaultLogger.hardware.homescreen
  if (toText(origin) === toText(target)) {
    recordImageCompression({ ...sizes, scale: '1.00', actual: 'skipped - already exact size' })
    return platform.images.decode({ bytes })
  }
  const { scale, resized, crop } = planResize({ origin, target })
  recordImageCompression({ ...sizes, scale: scale.toFixed(2), actual: toText(resized) })
  return cropRaster({ raster: await platform.images.decode({ bytes, height: resized.height }), crop })
}

/** A picture in the exact size of a device's screen. Empty without a picture, or for a file that is none. */
export async function resizeImage({
  uri,
  width,
  height,
  originW,
  originH,
  isMonochrome,
  compress,
  cornerRadius = 0,
  cornerBackgroundColor,
}: {
  uri?: string
  width: number
  height: number
  /** 0 when the caller doesn't know the size. */
  originW: number
  originH: number
  isMonochrome?: boolean
  /** The JPEG's quality, up to 1. */
  compress?: number
  cornerRadius?: number
  cornerBackgroundColor?: string
}): Promise<ResizedImage> {
  const empty = { uri: '', width: 0, height: 0, base64: '', hex: '' }
  if (!uri) return empty
  const reading = readImageBytes(uri)
  const isMeasured = originW > 0 && originH > 0
  const origin = isMeasured
    ? { width: originW, height: originH }
    : await reading.then(platform.images.measure).catch(() => undefined)
  if (!origin) return empty

  const raster = await redraw({ bytes: await reading, origin, target: { width, height } })
  const jpeg = await platform.images.encode({ raster, type: 'image/jpeg', quality: compress || 0.8 })
  const jpegBase64 = bytesHelpers.bytesToText(jpeg, 'base64')
  let base64 = jpegBase64
  if (isMonochrome) {
    base64 = stripBase64UriPrefix(await convertToBlackAndWhiteImageBase64(base64, 'image/png'))
  }
  if (cornerRadius > 0) {
    const corners = { radius: cornerRadius, backgroundColor: cornerBackgroundColor }
    base64 = await applyRoundedCorners({ base64, width: raster.width, height: raster.height, ...corners })
  }
  return {
    uri: prefixBase64Uri(jpegBase64, 'image/jpeg'),
    width: raster.width,
    height: raster.height,
    base64,
    hex: bytesHelpers.bytesToHex(bytesHelpers.toBuffer(base64, 'base64')),
  }
}
