import { checkDrawing } from '../common/drawings/checkDrawing'
import { readText } from '../common/drawings/readAddress'
import type { Images } from '../ports/images'
import { placePicture } from './placePicture'

function createCanvas({ width, height }: { width: number; height: number }) {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('No canvas to draw a picture on')
  return { canvas, context }
}

type Picture = { source: ImageBitmap | HTMLImageElement; width: number; height: number }

/** Drawings have no pixels of their own. An element draws them, and runs none of their scripts. */
async function openDrawing(bytes: Uint8Array<ArrayBuffer>, wantedHeight?: number): Promise<Picture> {
  if (!checkDrawing(readText(bytes))) throw new Error('Not a drawing that a page can show')
  const url = URL.createObjectURL(new Blob([bytes], { type: 'image/svg+xml' }))
  try {
    const source = new Image()
    source.src = url
    await source.decode()
    const height = wantedHeight ?? source.naturalHeight
    return { source, height, width: Math.ceil((source.naturalWidth * height) / source.naturalHeight) }
  } finally {
    URL.revokeObjectURL(url)
  }
}

async function openPicture(bytes: Uint8Array<ArrayBuffer>, height?: number): Promise<Picture> {
  const options: ImageBitmapOptions = height ? { resizeHeight: height, resizeQuality: 'high' } : {}
  try {
    const source = await createImageBitmap(new Blob([bytes]), options)
    return { source, width: source.width, height: source.height }
  } catch {
    return openDrawing(bytes, height)
  }
}

const close = ({ source }: Picture) => 'close' in source && source.close()

export const createImages = (): Images => ({
  place: placePicture,
  measure: async (bytes) => {
    const picture = await openPicture(bytes)
    close(picture)
    return { width: picture.width, height: picture.height }
  },
  decode: async ({ bytes, height: wantedHeight }) => {
    const picture = await openPicture(bytes, wantedHeight)
    const { source, width, height } = picture
    const { context } = createCanvas({ width, height })
    context.drawImage(source, 0, 0, width, height)
    const { data } = context.getImageData(0, 0, width, height)
    close(picture)
    return { width, height, data: new Uint8ClampedArray(data) }
  },
  encode: async ({ raster, type, quality }) => {
    const { canvas, context } = createCanvas(raster)
    context.putImageData(new ImageData(raster.data, raster.width, raster.height), 0, 0)
    const blob = await canvas.convertToBlob({ type, quality })
    return new Uint8Array(await blob.arrayBuffer())
  },
})
