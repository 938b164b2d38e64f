import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { prefixBase64Uri } from './dataUris'
import { detectMimeTypeFromMagicBytes } from './detectMimeTypeFromMagicBytes'
import { downloadImage } from './downloadImage'

/** A remote picture as a data URI, which can be shown without asking its server again. */
export async function getBase64ImageFromUrl(url: string): Promise<string> {
  const { bytes, mimeType } = await downloadImage(url)
  const base64 = bytesHelpers.bytesToText(bytes, 'base64')
  const type = mimeType?.startsWith('image/') ? mimeType : detectMimeTypeFromMagicBytes(base64)
  if (!type?.startsWith('image/')) throw new KelvraLocalError('Not an image')
  return prefixBase64Uri(base64, type)
}
