/*
 * Copies a rectangle out of a raster, row by row, into a new one, and leaves the source unchanged.
 */
import type { Raster } from '@platform/ports/images'
import { KelvraLocalError } from '@shared/errors'

export type Crop = { left: number; top: number; width: number; height: number }

export function cropRaster({ raster, crop }: { raster: Raster; crop: Crop }): Raster {
  const { left, top, width, height } = crop
  // A crop that ends exactly at the edge still fits.
  if (left + width > raster.width || top + height > raster.height) {
    throw new KelvraLocalError('cropRaster ERROR: the picture is smaller than the crop')
  }
  const data = new Uint8ClampedArray(width * height * 4)
  for (let row = 0; row < height; row += 1) {
    // Four bytes a pixel: in a raster 10 wide, left 2 and top 3 begin at byte (30 + 2) * 4 = 128.
    const from = ((top + row) * raster.width + left) * 4
    data.set(raster.data.subarray(from, from + width * 4), row * width * 4)
  }
  return { width, height, data }
}
