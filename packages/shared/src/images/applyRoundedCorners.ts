/*
 * Blends the corners of a picture into a background colour. The picture is redrawn through a
 * callback that changes its raster in place, pixel by pixel, and comes out in the type its own
 * bytes call for.
 */
import type { Raster } from '@platform/ports/images'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { detectMimeTypeFromMagicBytes } from './detectMimeTypeFromMagicBytes'
import { redrawBase64Image } from './redrawBase64Image'

/**
 * `width` also serves as the row length when a pixel is looked up, so it must be that of the
 * decoded picture.
 */
type RoundedCorners = {
  width: number
  height: number
  radius: number
  /** As "#rrggbb". */
  backgroundColor?: string
}

const limit = ({ value, min, max }: { value: number; min: number; max: number }) =>
  Math.min(Math.max(value, min), max)

function drawCorners({ raster, corners }: { raster: Raster; corners: RoundedCorners }): void {
  const { width, height, backgroundColor = '#000000' } = corners
  // At most half the shorter side, so that `min` never exceeds `max` below: 100 × 40 with a radius
  // of 30 gets 20.
  const radius = Math.min(corners.radius, width / 2, height / 2)
  const background = bytesHelpers.hexToBytes(backgroundColor.replace('#', ''))
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      const [middleX, middleY] = [x + 0.5, y + 0.5]
      // The distance to the nearest point of the inner rectangle. With a radius of 10, the first
      // pixel is 9.5 off both ways, about 13.4 in all, and is painted over; halfway down the left
      // edge it is 9.5 off one way only and stays.
      const fromX = middleX - limit({ value: middleX, min: radius, max: width - radius })
      const fromY = middleY - limit({ value: middleY, min: radius, max: height - radius })
      // How much of the pixel lies outside: the edge of the curve is soft.
      const outside = limit({ value: Math.hypot(fromX, fromY) - radius + 0.5, min: 0, max: 1 })
      if (outside === 0) continue
      // A view, so `set` writes into the raster. The fourth byte, the opacity, is left as it was.
      const pixel = raster.data.subarray((y * width + x) * 4, (y * width + x) * 4 + 3)
      pixel.set(pixel.map((value, channel) => value * (1 - outside) + (background[channel] ?? 0) * outside))
    }
  }
}

/** Paints over what lies outside the rounded corners, for screens that have such corners. */
export function applyRoundedCorners({
  base64,
  ...corners
}: RoundedCorners & { base64: string }): Promise<string> {
  const type = detectMimeTypeFromMagicBytes(base64) === 'image/png' ? 'image/png' : 'image/jpeg'
  return redrawBase64Image({ base64, type, draw: (raster) => drawCorners({ raster, corners }) })
}
