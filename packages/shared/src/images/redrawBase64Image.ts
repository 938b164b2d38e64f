import { platform } from '@platform/index'
import type { Raster } from '@platform/ports/images'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** Lets a function change the pixels of a picture. Base64 in and out. */
export async function redrawBase64Image({
  base64,
  type,
  draw,
}: {
  base64: string
  type: 'image/jpeg' | 'image/png'
  draw: (raster: Raster) => void
}): Promise<string> {
  const bytes = new Uint8Array(bytesHelpers.toBuffer(base64, 'base64'))
  const raster = await platform.images.decode({ bytes })
  draw(raster)
  // Hardly visible in a picture that was compressed before, and no more loss than needed.
  const redrawn = await platform.images.encode({ raster, type, quality: 0.95 })
  return bytesHelpers.bytesToText(redrawn, 'base64')
}
