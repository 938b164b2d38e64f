/*
 * Stands in for picture codecs with a plain format of its own, which encode writes and readPicture
 * reads back. Decoding to a height scales by taking the nearest earlier pixel, without mixing
 * colours.
 */
import type { Images, Raster } from '../ports/images'

/** Width and height as two numbers of four bytes, then the pixels: Node has no codec for real pictures. */
const readPicture = (bytes: Uint8Array<ArrayBuffer>): Raster => {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length)
  // Fewer than 8 bytes can't hold both numbers, and a width of 0 leads to the error below. A
  // picture of 2 by 1 must have exactly 8 + 2 * 1 * 4 = 16 bytes.
  const [width, height] = bytes.length < 8 ? [0, 0] : [view.getUint32(0), view.getUint32(4)]
  if (!width || bytes.length !== 8 + width * height * 4) throw new Error('Not a picture')
  return { width, height, data: new Uint8ClampedArray(bytes.slice(8)) }
}

const scale = ({ raster, height }: { raster: Raster; height: number }): Raster => {
  const factor = raster.height / height
  const width = Math.ceil(raster.width / factor)
  const data = new Uint8ClampedArray(width * height * 4)
  for (let y = 0; y < height; y += 1) {
    for (let x = 0; x < width; x += 1) {
      // From 4 by 2 down to a height of 1, the factor is 2 and the width 2: x = 1 takes column 2,
      // from byte 8.
      const from = (Math.floor(y * factor) * raster.width + Math.floor(x * factor)) * 4
      data.set(raster.data.subarray(from, from + 4), (y * width + x) * 4)
    }
  }
  return { width, height, data }
}

export const createMemoryImages = (): Images => ({
  show: ({ image, address }) => {
    image.src = address
    return () => undefined
  },
  findUndrawn: () => undefined,
  measure: async (bytes) => {
    const { width, height } = readPicture(bytes)
    return { width, height }
  },
  decode: async ({ bytes, height }) => {
    const raster = readPicture(bytes)
    return height ? scale({ raster, height }) : raster
  },
  encode: async ({ raster }) => {
    const bytes = new Uint8Array(8 + raster.data.length)
    const view = new DataView(bytes.buffer)
    view.setUint32(0, raster.width)
    view.setUint32(4, raster.height)
    bytes.set(raster.data, 8)
    return bytes
  },
})
