import { drawingMark } from '../ports/hostProtocol'
import type { Images } from '../ports/images'
import { drawAddress, findDrawn, isDrawn } from './drawings/drawAddress'
import { drawPicture } from './drawings/drawPicture'
import { placePicture } from './placePicture'

function createCanvas({ width, height }: { width: number; height: number }) {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('No canvas to draw a picture on')
  return { canvas, context }
}

type Picture = { source: ImageBitmap; width: number; height: number }

/** Drawings have no pixels of their own. */
async function openDrawing(bytes: Uint8Array<ArrayBuffer>, wantedHeight?: number): Promise<Picture> {
  const picture = new Blob([bytes], { type: 'image/svg+xml' })
  const drawn = await drawPicture({
    picture,
    ...(wantedHeight && { size: { width: 0, height: wantedHeight } }),
  })
  const source = await createImageBitmap(await (await fetch(drawn.src)).blob())
  const height = wantedHeight ?? drawn.height
  return { source, height, width: Math.ceil((drawn.width * height) / drawn.height) }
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

/** Puts a drawing in place of its mark, or of what was drawn for a smaller element. */
const draw: Images['draw'] = ({ image, address }) => {
  const isThere = image.src === findDrawn(address)
  const isMark = image.naturalWidth === drawingMark.width && image.naturalHeight === drawingMark.height
  if (!isThere && !isMark) return undefined
  const size = { width: image.clientWidth * devicePixelRatio, height: image.clientHeight * devicePixelRatio }
  if (isThere && isDrawn(address, size)) return undefined
  const isShown = image.isConnected
  const isWanted = () => !isShown || image.isConnected
  return drawAddress({ address, size, isWanted }).then(({ src }) => void (image.src = src))
}

export const createImages = (): Images => ({
  place: placePicture,
  draw,
  measure: async (bytes) => {
    const picture = await openPicture(bytes)
    picture.source.close()
    return { width: picture.width, height: picture.height }
  },
  decode: async ({ bytes, height: wantedHeight }) => {
    const picture = await openPicture(bytes, wantedHeight)
    const { source, width, height } = picture
    const { context } = createCanvas({ width, height })
    context.drawImage(source, 0, 0, width, height)
    const { data } = context.getImageData(0, 0, width, height)
    source.close()
    return { width, height, data: new Uint8ClampedArray(data) }
  },
  encode: async ({ raster, type, quality }) => {
    const { canvas, context } = createCanvas(raster)
    context.putImageData(new ImageData(raster.data, raster.width, raster.height), 0, 0)
    const blob = await canvas.convertToBlob({ type, quality })
    return new Uint8Array(await blob.arrayBuffer())
  },
})
