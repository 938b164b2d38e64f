import type { Images } from '../ports/images'

function createCanvas({ width, height }: { width: number; height: number }) {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('No canvas to draw a picture on')
  return { canvas, context }
}

export const createImages = (): Images => ({
  measure: async (bytes) => {
    const bitmap = await createImageBitmap(new Blob([bytes]))
    const { width, height } = bitmap
    bitmap.close()
    return { width, height }
  },
  decode: async ({ bytes, height }) => {
    const options: ImageBitmapOptions = height ? { resizeHeight: height, resizeQuality: 'high' } : {}
    const bitmap = await createImageBitmap(new Blob([bytes]), options)
    const { context } = createCanvas(bitmap)
    context.drawImage(bitmap, 0, 0)
    const { data } = context.getImageData(0, 0, bitmap.width, bitmap.height)
    const raster = { width: bitmap.width, height: bitmap.height, data: new Uint8ClampedArray(data) }
    bitmap.close()
    return raster
  },
  encode: async ({ raster, type, quality }) => {
    const { canvas, context } = createCanvas(raster)
    context.putImageData(new ImageData(raster.data, raster.width, raster.height), 0, 0)
    const blob = await canvas.convertToBlob({ type, quality })
    return new Uint8Array(await blob.arrayBuffer())
  },
})
