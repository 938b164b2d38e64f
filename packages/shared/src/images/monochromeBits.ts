import type { Raster } from '@platform/ports/images'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { prefixBase64Uri } from './dataUris'

type Size = { width: number; height: number }

const toLittleEndian = (value: number): number[] => [0, 8, 16, 24].map((shift) => (value >> shift) & 0xff)

/** A bit for each point, row by row, as devices without shades take a picture. In hex. */
export function toMonochromeBits({ width, height, data }: Raster): string {
  const bytes = new Uint8Array((width * height) / 8)
  for (let at = 0; at < width * height; at += 1) {
    if ((data[at * 4] ?? 0) > 127) bytes[at >> 3] = (bytes[at >> 3] ?? 0) | (0x80 >> (at & 7))
  }
  return bytesHelpers.bytesToHex(bytes)
}

/** Such a picture as a BMP file (BITMAPINFOHEADER), the lit points white. Its width is a multiple of 32. */
export function monochromeBitsToUri({ bits, width, height }: Size & { bits: string }): string {
  const pixels = bytesHelpers.hexToBytes(bits)
  const headerLength = 62
  const header = [
    [
      0x42,
      0x4d,
      ...toLittleEndian(headerLength + pixels.length),
      0,
      0,
      0,
      0,
      ...toLittleEndian(headerLength),
    ],
    // A negative height: the first row is the topmost.
    [...toLittleEndian(40), ...toLittleEndian(width), ...toLittleEndian(-height), 1, 0, 1, 0],
    Array.from({ length: 24 }, () => 0),
    [0, 0, 0, 0, 0xff, 0xff, 0xff, 0],
  ].flat()
  const bitmap = new Uint8Array([...header, ...pixels])
  return prefixBase64Uri(bytesHelpers.bytesToText(bitmap, 'base64'), 'image/bmp')
}
