/*
 * Reads the pixels out of a picture's bytes, and turns raw pixels back into the bytes of a picture
 * file. Both measuring and decoding go through openPicture, which lets the browser read the bytes
 * first and takes them for the text of a drawing if it refuses. Either way the caller gets a
 * bitmap that it has to close.
 */
import type { Images } from '../ports/images'
import { drawInTurn } from './pictures/drawInTurn'
import { findUndrawn, isDark, showPicture } from './pictures/showPicture'

function createCanvas({ width, height }: { width: number; height: number }) {
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('No canvas to draw a picture on')
  return { canvas, context }
}

type Picture = { source: ImageBitmap; width: number; height: number }

/** Drawings have no pixels of their own. */
async function openDrawing(bytes: Uint8Array<ArrayBuffer>, wantedHeight = 0): Promise<Picture> {
  const text = new TextDecoder().decode(bytes)
  const place = { width: 0, height: wantedHeight, density: 1, isDark: isDark() }
  const drawn = await drawInTurn({ text, place })
  if (!drawn) throw new Error('No drawing')
  const source = await createImageBitmap(await (await fetch(drawn.src)).blob())
  // With no height wanted, the drawing's own is taken, rounded up. A drawing of 40 by 20 for a
  // height of 100 becomes 200 wide: 40 * 100 / 20.
  const height = wantedHeight || Math.ceil(drawn.size.height)
  return { source, height, width: Math.ceil((drawn.size.width * height) / drawn.size.height) }
}

async function openPicture(bytes: Uint8Array<ArrayBuffer>, height?: number): Promise<Picture> {
  // Given the height alone, the browser derives the width from it, so the proportions stay.
  const options: ImageBitmapOptions = height ? { resizeHeight: height, resizeQuality: 'high' } : {}
  try {
    const source = await createImageBitmap(new Blob([bytes]), options)
    return { source, width: source.width, height: source.height }
  } catch {
    return openDrawing(bytes, height)
  }
}

export const createImages = (): Images => ({
  show: showPicture,
  findUndrawn,
  measure: async (bytes) => {
    const picture = await openPicture(bytes)
    picture.source.close()
    return { width: picture.width, height: picture.height }
  },
  decode: async ({ bytes, height: wantedHeight }) => {
    const picture = await openPicture(bytes, wantedHeight)
    const { source, width, height } = picture
    const { context } = createCanvas({ width, height })
    // A drawing's bitmap may have another size than the one worked out for it, so it is stretched
    // to that here.
    context.drawImage(source, 0, 0, width, height)
    const { data } = context.getImageData(0, 0, width, height)
    source.close()
    return { width, height, data: new Uint8ClampedArray(data) }
  },
  encode: async ({ raster, type, quality }) => {
    const { canvas, context } = createCanvas(raster)
    // Throws unless the data has four bytes for each point of width times height.
    context.putImageData(new ImageData(raster.data, raster.width, raster.height), 0, 0)
    const blob = await canvas.convertToBlob({ type, quality })
    return new Uint8Array(await blob.arrayBuffer())
  },
})
